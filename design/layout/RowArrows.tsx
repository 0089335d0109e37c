/** Only a mouse needs them. */
export function RowArrows() {
  return null;
}
