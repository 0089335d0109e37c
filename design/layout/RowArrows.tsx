/** Draws nothing on phones. `RowArrows.web.tsx` draws arrows with which a mouse can scroll a row. */
export function RowArrows() {
  return null;
}
