/*
 * Holds back the interests step while nothing is selected or the "other" entry still lacks the
 * member's own words.
 */
import { isOtherLabelPending, OTHER_ENTRY_ID } from './otherEntry';

type Entry = { id: string; label: string };

export function hasPendingOtherEntry(entries: readonly Entry[]): boolean {
  return entries.some(({ id, label }) => id === OTHER_ENTRY_ID && isOtherLabelPending(label));
}

export function canContinueInterests(interests: readonly Entry[]): boolean {
  return interests.length > 0 && !hasPendingOtherEntry(interests);
}
