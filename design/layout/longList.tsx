/** Props for long lists. Phones need none. */
export const LONG_LIST = {};
