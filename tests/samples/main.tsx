import '@/ui/kit/ionic'
import '@/ui/theme/theme.css'
import { createRoot } from 'react-dom/client'
import { startNavigation } from '@/runtime/navigation'
import type { ScreenView } from '@/runtime/screens'
import { memoryEngine } from '@/store/engine'
import { openStore } from '@/store/table'
import { tables } from '@/store/tables'
import { LinkRow, Rows } from '@/ui/kit/Rows'
import { App } from '@/ui/shell/App'

/**
 * The sample page: controls and blocks outside their screens, for tests and for a look. Each `*.sample.tsx` exports
 * its `screens`, and may export `prepare` to fill the tables. `?sample=kit` opens the first screen of one.
 */

interface Sample {
  screens: Record<string, ScreenView>
  prepare?(): Promise<void>
}

const samples = import.meta.glob<Sample>('./*.sample.tsx')
const root = createRoot(document.getElementById('app') as HTMLElement)
const load = samples[`./${new URLSearchParams(location.search).get('sample')}.sample.tsx`]

if (load) {
  const { screens, prepare } = await load()
  await openStore(await memoryEngine(), tables)
  await prepare?.()
  const entries = Object.entries(screens).map(([name, view]) => [name, { load: async () => ({ default: view }) }] as const)
  await startNavigation(Object.fromEntries(entries), Object.keys(screens)[0] as string)
  root.render(<App />)
} else {
  const names = Object.keys(samples).map(path => path.slice('./'.length, -'.sample.tsx'.length))
  root.render(
    <Rows>
      {names.map(name => (
        <LinkRow key={name} text={name} href={`?sample=${name}`} />
      ))}
    </Rows>,
  )
}
