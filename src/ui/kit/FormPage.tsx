import type { ReactNode } from 'react'
import { Button } from './Button'
import { Form } from './Form'
import styles from './FormPage.module.css'
import type { PageProps } from './Page'
import { Page } from './Page'

export interface FormPageProps extends Pick<PageProps, 'onBack' | 'actions' | 'children'> {
  title: string
  /** One or two sentences below the title. */
  intro?: ReactNode
  /** The caption of the submit button. */
  action: string
  disabled?: boolean
  onSubmit: () => unknown
  /** Shown below the submit button: further buttons or links. */
  more?: ReactNode
}

/** The large title of a page that asks for something. */
export const Heading = ({ title, children }: { title: string; children?: ReactNode }) => (
  <div className={styles.heading}>
    <h1>{title}</h1>
    {typeof children === 'string' ? <p>{children}</p> : children}
  </div>
)

/** The title, the fields and the submit button. Use it directly inside the `PageContent` of `Baseframe_Layout`. */
export const FormContent = ({ title, intro, action, disabled, onSubmit, more, children }: Omit<FormPageProps, 'onBack' | 'actions'>) => (
  <>
    <Heading title={title}>{intro}</Heading>
    <Form className={styles.form} onSubmit={onSubmit}>
      {children}
      <div className={styles.buttons}>
        <Button type="submit" disabled={disabled}>
          {action}
        </Button>
        {more}
      </div>
    </Form>
  </>
)

/** A page that asks for something: title, fields, and one submit button at the bottom. */
export const FormPage = ({ onBack, actions, ...form }: FormPageProps) => (
  <Page onBack={onBack} actions={actions}>
    <FormContent {...form} />
  </Page>
)
