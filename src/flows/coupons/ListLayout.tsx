/*
 * Draws the list page that coupons and offers share: search and filters, tabs, the growing rows,
 * and the slider of cards over them. The `ListScreen` holds the state, and what the member does
 * goes back to its handlers. `catalogue` supplies what differs between the two lists, such as
 * titles, columns and tutorial. The components that read changing state are observers, so a change
 * redraws the parts that read it. The tutorial waits until the slider is hidden and the rows have
 * arrived.
 */
import { observer } from 'mobx-react-lite'
import { memo, type ReactNode } from 'react'
import { addDays, now, showUntil } from '@/runtime/clock'
import { Tile } from '@/ui/catalogue/Tile'
import { Button } from '@/ui/kit/Button'
import { classes } from '@/ui/kit/classes'
import { Fetched } from '@/ui/kit/Fetched'
import { FilterSelect } from '@/ui/kit/FilterSelect'
import { GrowingList } from '@/ui/kit/GrowingList'
import { bookmarkOutline, pricetagOutline, searchOutline, ticketOutline } from '@/ui/kit/icons'
import { NearView } from '@/ui/kit/NearView'
import { SearchField } from '@/ui/kit/SearchField'
import { EmptyState } from '@/ui/kit/States'
import { Tabs } from '@/ui/kit/Tabs'
import Baseframe_Layout from '@/ui/shell/layout/Baseframe_Layout.view'
import BottomMenu4Column from '@/ui/shell/menus/BottomMenu4Column.view'
import Tutorial from '@/ui/shell/popups/Tutorial.view'
import CouponPicture from './CouponPicture.view'
import styles from './ListLayout.module.css'
import type { ListScreen } from './ListScreen'
import { IncrementRecords, type ListTab } from './ListTab'
import OCItemTemplateNew from './OCItemTemplateNew.view'

interface Props {
  screen: ListScreen
}

/**
 * A separate observer, so typing in the search field redraws the filters and not the rows below.
 */
const Filters = observer(({ screen }: Props) => {
  // The brands belong to the selected tab, so their options change with it, while the categories
  // and branches do not. The fields show `shownFilters`, and a choice reaches them through the
  // screen's handlers.
  const { shownFilters, GetLocalCategories, SelectedTab, nearMe } = screen
  return (
    <div className={styles.filters}>
      <SearchField
        label="Search Offers"
        maxLength={50}
        value={shownFilters.Search}
        onChange={screen.OnTypeSearch}
        onSearch={screen.OnChangeFiltersSearch}
      />
      <div className={styles.dropDowns}>
        <FilterSelect
          label="Category"
          loading={!GetLocalCategories.hasValue}
          options={GetLocalCategories.value.map(({ CATEGORY_ID, DESCRIPTION }) => ({ value: CATEGORY_ID, text: DESCRIPTION }))}
          value={shownFilters.Category}
          onChange={value => screen.OnChangeFilters('Category', value)}
        />
        <FilterSelect
          label="Brand"
          loading={!SelectedTab.brands.hasValue}
          options={SelectedTab.brands.value.map(({ BRAND_ID, BRAND_NAME }) => ({ value: BRAND_ID, text: BRAND_NAME }))}
          value={shownFilters.Brand}
          onChange={value => screen.OnChangeFilters('Brand', value)}
        />
        <FilterSelect
          label="Branches"
          options={nearMe.Branches.map(({ BRANCH_ID, BRANCH_NAME }) => ({ value: BRANCH_ID, text: BRANCH_NAME }))}
          value={shownFilters.Branch}
          onChange={value => screen.OnChangeFilters('Branch', value)}
        />
      </div>
    </div>
  )
})

/**
 * The date-times are compared as text, which works as long as both have the same format with the
 * largest unit first. A time that has passed is not within any number of days. An end two days
 * ahead is within 3 days, so it is marked as ending soon, and within 180, so its year is left out.
 */
const isWithin = (days: number, dateTime: string) => dateTime >= now() && dateTime <= addDays(now(), days)

/**
 * `memo` compares these one by one with `Object.is`. A record or a new function among them would
 * differ at each read of the list and redraw the row, so `Row` makes its own handlers from
 * `screen`, `id` and `saved`.
 */
interface RowProps extends Props {
  id: number
  title: string
  brand: string
  end: string
  saved: boolean
  /**
   * Rows of the first page load their picture at once. Later ones wait until they come near the
   * visible part.
   */
  isFirstPage: boolean
}

/** Takes plain values, so a list that is read again redraws only the rows that have changed. */
const Row = memo(({ screen, id, title, brand, end, saved, isFirstPage }: RowProps) => (
  <Tile
    row={screen.catalogue.columns === 1}
    className={screen.catalogue.columns === 1 ? styles.row : styles.square}
    media={
      <NearView eager={isFirstPage} className={styles.picture}>
        <CouponPicture CouponId={id} />
      </NearView>
    }
    title={title}
    note={brand}
    saved={saved}
    onSave={() => screen.OnBookmarkHandler(id, !saved)}
    onTap={() => screen.ShowSlider(id)}
  >
    <small className={classes(isWithin(3, end) && styles.endsSoon)}>{showUntil(end, { withYear: !isWithin(180, end) })}</small>
  </Tile>
))

/**
 * The order matters: a filtered tab of saved items gets the search hint, because it may hold items
 * that the filter hides. The advice on bookmarks is for a saved tab without filters.
 */
function emptyHint(tab: ListTab) {
  if (tab.isFiltered) return { icon: searchOutline, text: 'Try another search, or fewer filters.' }
  if (tab.description.list.saved) return { icon: bookmarkOutline, text: 'Tap a bookmark, and what you like waits for you here.' }
  return { icon: ticketOutline, text: 'New ones arrive whenever there is a connection, and stay with you without one.' }
}

/**
 * Drawn inside `Fetched`, which handles the waiting, so an empty list here is a real result and
 * gets the empty state.
 */
const Rows = observer(({ screen }: Props) => {
  const { SelectedTab: tab, catalogue } = screen
  // The rows are in memory, but just the first `drawn` of them are put on the page. `hasMore` is
  // constantly true, so reaching the end calls `OnScrollEnding` even when no row is left, and the
  // screen has to cope with that.
  if (tab.rows.value.length === 0) return <EmptyState title={catalogue.emptyText} {...emptyHint(tab)} />
  return (
    <GrowingList hasMore onMore={screen.OnScrollEnding} columns={catalogue.columns}>
      {tab.rows.value.slice(0, tab.drawn).map(({ COUPON_ID, TITLE, BRAND_NAME, DATE_END, BOOKMARKED }, index) => (
        <Row
          key={COUPON_ID}
          screen={screen}
          id={COUPON_ID}
          title={TITLE}
          brand={BRAND_NAME}
          end={DATE_END}
          saved={BOOKMARKED}
          isFirstPage={index < IncrementRecords}
        />
      ))}
    </GrowingList>
  )
})

/**
 * The key is the list being shown and the value describes the other one: on Coupons the header
 * button reads Offers and opens it. `name` serves as both the label and the screen to open.
 */
const OTHER_LIST = { Coupons: { name: 'Offers', icon: pricetagOutline }, Offers: { name: 'Coupons', icon: ticketOutline } } as const

interface LayoutProps extends Props {
  /**
   * Both callbacks are optional and go unchanged to the slider of cards. `Coupons` passes them to
   * open its full-screen barcode and its prompt for guests.
   */
  onBarcode?: (Barcode: string) => unknown
  onGuest?: () => unknown
  /** Further overlays. */
  children?: ReactNode
}

/** The view of `Coupons` and `Offers`. The search and the filters scroll away, and the tabs stay. */
export const ListLayout = observer(({ screen, onBarcode, onGuest, children }: LayoutProps) => {
  // The selected tab is found by identity, so it must be one of the objects in `tabs`. Its index
  // also picks the title, so `tabs` and `catalogue.tabs` must have the same order.
  const { catalogue, tabs, SelectedTab } = screen
  const other = OTHER_LIST[catalogue.name]
  return (
    <Baseframe_Layout
      title={catalogue.name}
      headerRight={
        <Button kind="link" icon={other.icon} className={styles.other} onClick={() => screen.open(other.name)}>
          {other.name}
        </Button>
      }
      headerContent={<Filters screen={screen} />}
      HideHeaderOnScroll
      UsePullToRefresh
      scrollKey={tabs.indexOf(SelectedTab)}
      OnPullToRefresh={screen.OnPullToRefresh}
      OnSyncComplete={screen.OnSyncComplete}
      OnNetworkChanged={screen.offerNearMe}
      bottom={<BottomMenu4Column ActivePage={catalogue.name.toLowerCase()} />}
    >
      <div className={styles.tabs}>
        <Tabs
          small
          label={catalogue.name}
          tabs={catalogue.tabs.map(({ title }) => title)}
          value={tabs.indexOf(SelectedTab)}
          onChange={screen.OnTabChange}
        />
      </div>
      <div className={styles.rows}>
        <Fetched query={SelectedTab.rows}>
          <Rows screen={screen} />
        </Fetched>
      </div>
      <OCItemTemplateNew
        Hide={screen.HideOCTemplate}
        CouponSource={screen.sliderTab.rows.value}
        SlideIndex={screen.SliderIndex}
        TemplateType={catalogue.TemplateType}
        BookmarkCouponEvent={screen.OnBookmarkHandler}
        OnDisplayFSBarcodeEvent={onBarcode}
        OnDisplayPullupPromptEvent={onGuest}
        OnCloseTemplateEvent={screen.OnCloseTemplate}
      />
      {screen.HideOCTemplate && SelectedTab.rows.hasValue && (
        <Tutorial Description={catalogue.tutorial.key} steps={catalogue.tutorial.steps} />
      )}
      {children}
    </Baseframe_Layout>
  )
})
