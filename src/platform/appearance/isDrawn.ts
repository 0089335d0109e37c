/** Whether the element takes up space. Older versions of Safari have no `checkVisibility`. */
export const isDrawn = (element: Element): boolean => element.getClientRects().length > 0;
