/** For a list that is turned upside down. Phones turn its keys by themselves. */
export const invertedListKeys: object = {};
