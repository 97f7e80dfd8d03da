/*
 * Confirms that a perk was saved. One query loads the perk, and its value decides between the perk
 * with a note on where to find it and, when there is no such perk, an offer to browse the
 * homepage.
 */
import { view } from '@/runtime/view'
import { Fetched } from '@/ui/kit/Fetched'
import { bookmark } from '@/ui/kit/icons'
import { EmptyState } from '@/ui/kit/States'
import { NoPerk, PerkPage, PerkSummary } from './PerkPage'
import { PerksLogo } from './PerksLogo'
import { PerksSaved } from './PerksSaved'

export default view(PerksSaved, screen => {
  const perk = screen.GetLocalPerkSaved.value
  return (
    <PerkPage screen={screen} title={<PerksLogo />}>
      <Fetched query={screen.GetLocalPerkSaved}>
        {perk ? (
          <>
            <PerkSummary perk={perk} />
            <EmptyState icon={bookmark} title="Perk saved" text="You find it under Saved in the Perks tab." />
          </>
        ) : (
          <NoPerk onBrowse={() => screen.open('PerksHomepage')} />
        )}
      </Fetched>
    </PerkPage>
  )
})
