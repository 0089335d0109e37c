import type { RefObject } from 'react';
import type { FlatList } from 'react-native';

export interface ScrollAnchorProps {
  list: RefObject<FlatList | null>;
  /** The key of the list's first row. */
  firstKey: string | undefined;
}

/**
 * Keeps the visible rows of a list in place when rows are added at its start. Phones and most browsers do this
 * themselves, but Safari doesn't.
 */
export function ScrollAnchor(_props: ScrollAnchorProps): null {
  return null;
}
