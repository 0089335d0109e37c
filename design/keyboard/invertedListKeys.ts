/** In a browser, these props make the arrow and page keys scroll an inverted list in the right direction. */
export const invertedListKeys: object = {};
