import type { MaybeText } from '@/core/text/maybeText';
import { trimToLowerCase } from '@/core/text/trim';
import { containsAny } from '@/core/text/words';

const INTERNAL_SUGGESTED_USERNAMES = new Set([
  'external_tester',
  'devguest',
  'prodguest',
  'dev_demo',
  'production_guest',
  'app_reviewer',
  'apple_review',
  'qa_tester',
  'test_user',
]);

const INTERNAL_SUGGESTED_DISPLAY_NAMES = new Set([
  'external tester',
  'apple review',
  'oravine user',
  'oravine member',
  'dev guest',
  'prod guest',
  'production guest',
  'qa tester',
  'test user',
]);

const INTERNAL_USERNAME = /external_tester|apple_review|_tester$|_qa$/;
const INTERNAL_DISPLAY_NAME = /external tester|apple review|dev guest|prod guest|^oravine user /;

/**
 * Finds testers, app reviewers and accounts with only a placeholder name. Ordinary members must not get them as
 * suggestions.
 */
export function isInternalSuggestedUserAccount(account: {
  username?: MaybeText;
  displayName?: MaybeText;
}): boolean {
  const username = trimToLowerCase(account.username);
  const displayName = trimToLowerCase(account.displayName);
  return (
    INTERNAL_SUGGESTED_USERNAMES.has(username) ||
    INTERNAL_SUGGESTED_DISPLAY_NAMES.has(displayName) ||
    INTERNAL_USERNAME.test(username) ||
    INTERNAL_DISPLAY_NAME.test(displayName)
  );
}

/** For a text that may be either a username or a name, such as the actor in a notification. */
export function isInternalTestActorLabel(label: MaybeText): boolean {
  const text = trimToLowerCase(label);
  return (
    INTERNAL_SUGGESTED_USERNAMES.has(text) ||
    INTERNAL_SUGGESTED_DISPLAY_NAMES.has(text) ||
    containsAny(text, ['dev guest', 'apple review', 'oravine user', 'external tester'])
  );
}

export function viewerCanSeeInternalSuggestedAccounts(persona: string): boolean {
  return persona === 'dev_demo' || persona === 'production_guest';
}
