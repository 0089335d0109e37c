/*
 * Decides whether a feed that opened empty deserves one more attempt, from which source and after
 * what delay. Error texts are sorted by patterns into statement timeouts, permanent failures and
 * passing ones. Choosing a target changes nothing; the attempt is recorded by
 * `claimEventsFirstOpenRecovery`, in a set shared by all callers of this module.
 */
import type { MaybeText } from '@/core/text/maybeText';

export type RecoveryTarget = 'primary' | 'hospitality';

export interface RecoveryInput {
  hasLoadedInitialData: boolean;
  primaryLoading: boolean;
  hasAnyPrimaryEvents: boolean;
  visibleEventCount: number;
  hasIntentionalFilters: boolean;
  travelActive: boolean;
  primaryError: MaybeText;
  inventoryDisagreement: boolean;
  curatedEligibleEventCount: number;
  supplementalLoading: boolean;
  supplementalError: MaybeText;
}

type EligibleCounts = { eligibleEventCount: number; curatedEligibleEventCount: number };

const STATEMENT_TIMEOUT = /statement[_\s-]?timeout/i;
const PERMANENT =
  /57014|42501|\b40[13]\b|jwt|unauthori[sz]ed|forbidden|permission|\brls\b|unresolved|query_error|schema|row_count_unknown|rows_hidden/i;
/**
 * The "http_" branch is needed because an underscore counts as a word character: in "HTTP_503"
 * there is no word boundary before the 5.
 */
const TRANSIENT =
  /network|failed\s+to\s+fetch|fetch[\s_]+failed|timed\s+out|offline|connection|timeout|pgrst00[23]|(\b|http_)50[234]\b|unavailable:transient/i;

const STATEMENT_TIMEOUT_DELAY_MS = 1500;
const MAX_CLAIMED_SCOPES = 30;

export function isSqlStatementTimeout(error: MaybeText): boolean {
  return STATEMENT_TIMEOUT.test(error ?? '');
}

/**
 * A permanent sign outweighs a passing one in the same message, and a message that fits neither
 * pattern is not retried.
 */
export function isRetryableFirstOpenEventsError(error: MaybeText): boolean {
  return !!error && !isSqlStatementTimeout(error) && !PERMANENT.test(error) && TRANSIENT.test(error);
}

export function firstOpenRecoveryDelayMs(error: MaybeText, target: RecoveryTarget): number {
  return target === 'primary' && isSqlStatementTimeout(error) ? STATEMENT_TIMEOUT_DELAY_MS : 0;
}

/** If a feed without filters is empty when it opens, returns the source to try once more. */
export function selectFirstOpenEventsRecoveryTarget(feed: RecoveryInput): RecoveryTarget | null {
  const isSettled = feed.hasLoadedInitialData && !feed.primaryLoading;
  const isEmpty = !feed.hasAnyPrimaryEvents && feed.visibleEventCount === 0;
  if (!isSettled || !isEmpty || feed.hasIntentionalFilters || feed.travelActive) return null;

  const ifListsDisagree = feed.inventoryDisagreement && feed.curatedEligibleEventCount > 0 ? 'primary' : null;
  // This has to come before the general check, which rejects statement timeouts and would hide the
  // case where the curated lists do have events.
  if (isSqlStatementTimeout(feed.primaryError)) return ifListsDisagree;
  if (feed.primaryError) return isRetryableFirstOpenEventsError(feed.primaryError) ? 'primary' : null;
  // With no primary error, nothing is decided until the supplemental source has finished. Its
  // error or the curated counts can then give a target on a later call.
  if (feed.supplementalLoading) return null;
  if (feed.supplementalError)
    return isRetryableFirstOpenEventsError(feed.supplementalError) ? 'hospitality' : null;
  return ifListsDisagree;
}

export function isEventsFeedTrueEmpty(counts: EligibleCounts): boolean {
  return counts.eligibleEventCount === 0 && counts.curatedEligibleEventCount === 0;
}

/** True if the feed found no events, but the city's curated lists contain some. */
export function isCuratedInventoryFeedDisagreement(
  feed: EligibleCounts & { narrowedByUser: boolean; hasLoadedInitialData: boolean; isLoading: boolean },
): boolean {
  const isSettled = feed.hasLoadedInitialData && !feed.isLoading;
  // With no eligible events, "not truly empty" can only mean that the curated count is not zero.
  return isSettled && !feed.narrowedByUser && feed.eligibleEventCount === 0 && !isEventsFeedTrueEmpty(feed);
}

// Kept until the app restarts, so that reopening the view doesn't retry again.
const claimedScopes = new Set<string>();

/**
 * Checks and records in one step, so of two calls with the same scope only the first gets true. An
 * empty key is never claimed.
 */
export function claimEventsFirstOpenRecovery(scopeKey: string): boolean {
  if (!scopeKey || claimedScopes.has(scopeKey)) return false;
  // A set keeps the order of insertion, so its first element is the oldest claim. A refused repeat
  // doesn't renew a scope's place.
  const [oldest] = claimedScopes;
  if (oldest && claimedScopes.size >= MAX_CLAIMED_SCOPES) claimedScopes.delete(oldest);
  claimedScopes.add(scopeKey);
  return true;
}

export function hasAttemptedEventsFirstOpenRecovery(scopeKey: string): boolean {
  return claimedScopes.has(scopeKey);
}
