import { createContext } from 'react'

/** The content belongs to a card beside the one in view. What is slow to draw can wait for an idle moment. */
export const IsNeighbour = createContext(false)
