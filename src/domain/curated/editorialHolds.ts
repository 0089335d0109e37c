import { isKeyOf } from '@/core/values/read';

/** These lists stay hidden until an editor has reviewed them. Maps each list's id to the reason. */
export const CURATED_LIST_EDITORIAL_HOLDS = {
  '0b1c261f-b3a6-4a06-a853-b269f0eb4409':
    'Unverified bulk-generated NYC Rave Girls list; verify source picks and attribution',
  '9096aa46-f585-4874-8ace-4927258c6438':
    'Bulk-generated Bronx Roundup is a city feed, not verified editorial picks',
  '303f39ac-e0fe-499c-94d4-ca7eacf0455d':
    'Bulk-generated Staten Island Roundup is a city feed, not verified editorial picks',
};

export function isCuratedListUnderEditorialReview(listId: unknown): boolean {
  return isKeyOf(CURATED_LIST_EDITORIAL_HOLDS, listId);
}
