/** Joins class names and skips those that do not apply: `classes(styles.row, isOpen && styles.open)`. */
export const classes = (...names: (string | false | undefined)[]) => names.filter(Boolean).join(' ')
