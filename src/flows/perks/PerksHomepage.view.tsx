/*
 * Lays out the perks tab as panels under one header, whose search field and tabs act on the panel
 * in view. The popular and saved grids stay mounted and are merely hidden, while category panels
 * are added as `ShownCategories` grows. Selection, search texts and lists live in the screen, so
 * the handlers here just pass changes on to it. One near-me prompt serves all the categories.
 */
import type { ReactNode } from 'react'
import { view } from '@/runtime/view'
import { IconButton } from '@/ui/kit/Button'
import { Icon } from '@/ui/kit/Icon'
import { searchOutline } from '@/ui/kit/icons'
import { Tabs } from '@/ui/kit/Tabs'
import Baseframe_Layout from '@/ui/shell/layout/Baseframe_Layout.view'
import BottomMenu4Column from '@/ui/shell/menus/BottomMenu4Column.view'
import CategoryContent from './CategoryContent.view'
import { CATEGORIES } from './categories'
import NearMePrompt from './NearMePrompt.view'
import { PerkGrid } from './PerkGrid'
import { BY_CATEGORY, PerksHomepage, POPULAR, SAVED } from './PerksHomepage'
import styles from './PerksHomepage.module.css'
import { SearchTitle } from './SearchTitle'

/** A tab that is not in view stays drawn, so its countdowns keep running. */
const TabPanel = ({ isShown, children }: { isShown: boolean; children: ReactNode }) => (
  <div role="tabpanel" hidden={!isShown} className={styles.panel}>
    {children}
  </div>
)

/**
 * `tab` is the position in `CATEGORIES`, not the category's `id`. The screen stores that position
 * in `SelectedSecondaryTab` and looks categories up by it, so passing an `id` would select the
 * wrong one.
 */
const CategoryTabs = ({ value, onChange }: { value: number; onChange: (tab: number) => unknown }) => (
  <div role="tablist" aria-label="Categories" className={styles.categories}>
    {CATEGORIES.map(({ id, caption, icon, colour }, tab) => (
      <button key={id} type="button" role="tab" aria-selected={tab === value} onClick={() => onChange(tab)}>
        <span style={{ background: colour }}>
          <Icon icon={icon} />
        </span>
        {caption}
      </button>
    ))}
  </div>
)

/**
 * Starting at category 0 and then choosing 2 makes `ShownCategories` `[0, 2]`: both panels are
 * mounted, 2 is visible, and 1 is not built yet. A category's `IsSearchState` means that its own
 * filter text is not empty, unlike the screen's field of that name, which tells whether the search
 * field is open.
 */
export default view(PerksHomepage, screen => {
  // `tab` is compared with `POPULAR`, `BY_CATEGORY` and `SAVED`, which are 0, 1 and 2, so the
  // labels given to `Tabs` must stay in that order.
  const { SelectedMainTab: tab, IsDeviceOnline } = screen
  // An empty text makes `OnChangeSearch` search at once, which clears the filter of the selected
  // tab and leaves the other tabs' filters alone.
  const onClearSearch = () => screen.OnChangeSearch('')
  // Shared by the popular and saved grids. The saved one gets no `onMore`, because its page size
  // of 0 reads all rows at once.
  const lists = { IsDeviceOnline, onClearSearch, onTap: screen.OnClickSavedPerk }
  // `scrollKey` changes with the main tab and with the applied search, not with typing: searching
  // for "tea" on the popular tab turns "0 " into "0 tea".
  return (
    <Baseframe_Layout
      title={
        <SearchTitle
          IsSearchState={screen.IsSearchState}
          value={screen.SearchText}
          onChange={screen.OnChangeSearch}
          onSearch={screen.Search}
        />
      }
      headerRight={<IconButton icon={searchOutline} label="Search" onClick={screen.OnClickSearch} />}
      headerContent={<Tabs label="Perks" tabs={['Popular', 'By Category', 'Saved']} value={tab} onChange={screen.OnTabChangeMainTab} />}
      scrollKey={`${tab} ${screen.ShownSearch}`}
      OnNetworkChanged={screen.OnNetworkChanged}
      bottom={<BottomMenu4Column ActivePage="perks" />}
    >
      <TabPanel isShown={tab === POPULAR}>
        <PerkGrid
          {...lists}
          list={screen.PopularPerksList}
          tags={['POP-1', 'POP-2']}
          search={screen.PopularSearch}
          onMore={screen.OnScrollEndingPopular}
        />
      </TabPanel>
      {tab === BY_CATEGORY && <CategoryTabs value={screen.SelectedSecondaryTab} onChange={screen.OnTabChangeSecondaryTab} />}
      {CATEGORIES.map(
        ({ id, search }, at) =>
          screen.ShownCategories.includes(at) && (
            <TabPanel key={id} isShown={tab === BY_CATEGORY && at === screen.SelectedSecondaryTab}>
              <CategoryContent
                CategoryId={id}
                Search={screen.SearchModel[search]}
                IsSearchState={screen.SearchModel[search] !== ''}
                NearBranch={screen.NearBranch.value}
                IsDeviceOnline={IsDeviceOnline}
                OnClickNearMeEvent={screen.DisplayNearMePopup}
                OnClearSearchEvent={onClearSearch}
              />
            </TabPanel>
          ),
      )}
      <TabPanel isShown={tab === SAVED}>
        <PerkGrid
          {...lists}
          list={screen.SavedPerksList}
          tags={['SAVED-1', 'SAVED-2']}
          search={screen.SavedSearch}
          emptyText="Open a perk and tap SAVE to keep it here."
          onUnsave={screen.OnClickDeleteSaved}
        />
      </TabPanel>
      <NearMePrompt
        LocationList={screen.LocationList}
        isShow={screen.isDisplayNearMePrompt}
        OnClickMallEvent={screen.OnClickNearMeMallEvent}
        OnClickCloseEvent={screen.OnClickCloseNearMePrompt}
      />
    </Baseframe_Layout>
  )
})
