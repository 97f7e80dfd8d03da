/** Amounts and points. The member service sends them as texts. */

/** Reads `1,234.5`. A text that is no number reads as 0. */
export const readFigure = (text: string) => Number(text.replaceAll(',', '')) || 0

const twoDecimals = new Intl.NumberFormat('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 })

/** `1,234.50` */
export const showFigure = (value: number) => twoDecimals.format(value)

/** `₱1,250.50` */
export const showPesos = (amount: number) => `₱${showFigure(amount)}`
