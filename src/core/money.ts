/** `₱1,250.50` */
export const showPesos = (amount: number) => `₱${amount.toLocaleString('en-US', { minimumFractionDigits: 2 })}`
