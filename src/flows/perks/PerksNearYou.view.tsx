/*
 * Puts the branch's name, a refresh button and the perk grid into `PerkPage`, with the search
 * field as its title. Typing changes `SearchText` through `bind`, and the grid keeps its rows
 * until `Search` applies the text.
 */
import { bind, view } from '@/runtime/view'
import { Button, IconButton } from '@/ui/kit/Button'
import { refresh, searchOutline } from '@/ui/kit/icons'
import { PerkGrid } from './PerkGrid'
import { PerkPage } from './PerkPage'
import { PerksNearYou } from './PerksNearYou'
import styles from './PerksNearYou.module.css'
import { SearchTitle } from './SearchTitle'

/**
 * REFRESH and the grid's clear action share one handler, so refreshing also drops the current
 * search. `scrollKey` follows the applied text, so it stays the same during typing. The heading
 * lacks the branch's name until `GetLocalMall` has a value.
 */
export default view(PerksNearYou, screen => (
  <PerkPage
    screen={screen}
    title={<SearchTitle IsSearchState={screen.IsSearchState} {...bind(screen, 'SearchText')} onSearch={screen.Search} />}
    actions={<IconButton icon={searchOutline} label="Search" onClick={screen.OnClickSearch} />}
    scrollKey={screen.ShownSearch}
    OnNetworkChanged={screen.OnNetworkChanged}
  >
    <div className={styles.bar}>
      <h2>
        <small>PERKS NEAR YOU</small> {screen.GetLocalMall.value?.NAME}
      </h2>
      <Button kind="secondary" icon={refresh} onClick={screen.OnClickRefresh}>
        REFRESH
      </Button>
    </div>
    <PerkGrid
      list={screen.PerksList}
      tags={['NEAR']}
      search={screen.ShownSearch}
      emptyText="The shops of this branch have no perks right now."
      IsDeviceOnline={screen.IsDeviceOnline}
      onClearSearch={screen.OnClickRefresh}
      onMore={screen.OnScrollEnding}
      onTap={screen.OnClickPerk}
      onSave={screen.OnClickSave}
      onRedeem={screen.OnClickRedeem}
    />
  </PerkPage>
))
