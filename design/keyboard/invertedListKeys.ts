/** Props that correct the arrow and page keys in an inverted list. Phones do this by themselves. */
export const invertedListKeys: object = {};
