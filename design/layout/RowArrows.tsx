/** Only browsers draw these arrows, for members with a mouse. */
export function RowArrows() {
  return null;
}
