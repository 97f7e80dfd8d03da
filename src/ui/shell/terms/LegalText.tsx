import { useState } from 'react'
import { LinkedText } from '@/ui/kit/LinkedText'
import { PageOverlay } from '@/ui/kit/Page'
import ArticleVII from './ArticleVII.view'
import PrivacyPolicyText from './PrivacyPolicyText.view'
import TermsText from './TermsText.view'

const PAGES = {
  terms: { title: 'Terms & Conditions', content: <TermsText /> },
  privacy: { title: 'Privacy Policy', content: <PrivacyPolicyText /> },
  articleVII: { title: 'Article VII', content: <ArticleVII /> },
}

type LegalPage = keyof typeof PAGES

/**
 * A sentence in which some words open a legal text. The text lies over the form, so the form keeps what was typed.
 * `<LegalText text="I accept the Privacy Policy." links={{ 'Privacy Policy': 'privacy' }} />`
 */
export function LegalText({ text, links }: { text: string; links: Readonly<Record<string, LegalPage>> }) {
  const [open, setOpen] = useState<LegalPage>()
  const actions = Object.entries(links).map(([words, page]) => [words, () => setOpen(page)])
  return (
    <>
      <LinkedText text={text} links={Object.fromEntries(actions)} />
      {open && (
        <PageOverlay title={PAGES[open].title} onClose={() => setOpen(undefined)}>
          {PAGES[open].content}
        </PageOverlay>
      )}
    </>
  )
}
