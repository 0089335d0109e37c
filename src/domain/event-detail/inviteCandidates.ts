/*
 * Builds the sections of people a viewer can invite to an event. Candidates may arrive from
 * several sources with different reasons; they are filtered first, then reduced to one entry per
 * person, and finally spread over sections by reason. The reason table drives the ranking, the
 * section and the label, so a new reason needs an entry there.
 */
import { BRAND_MEMBER_FALLBACK } from '@i18n/copy/brand';

import { trimToLowerCase, trimToNull } from '@/core/text/trim';
import { eitherContains } from '@/core/text/words';
import { isInternalSuggestedUserAccount } from '@/domain/social/suggestions/internalAccounts';

/** A lower rank means a stronger reason. */
const REASONS = {
  mutual: { rank: 0, section: 'following', label: 'mutual' },
  following: { rank: 1, section: 'following', label: 'following' },
  follower: { rank: 2, section: 'followers', label: 'follower' },
  recently_messaged: { rank: 3, section: 'recent', label: 'recentlyMessaged' },
  previously_invited: { rank: 4, section: 'suggested', label: 'previouslyInvited' },
  nearby: { rank: 5, section: 'nearby', label: 'nearby' },
  suggested: { rank: 6, section: 'suggested', label: 'suggested' },
  search: { rank: 7, section: 'search', label: 'search' },
} as const;
/**
 * The display order, which is independent of the ranks. A section missing here would hide its
 * people.
 */
const SECTIONS = ['suggested', 'following', 'followers', 'recent', 'nearby', 'search'] as const;

export type InviteReason = keyof typeof REASONS;

export interface InvitePerson {
  userId: string;
  displayName: string;
  username?: string | null;
  avatarUrl?: string | null;
  isVerified?: boolean;
}

export type InviteCandidate = InvitePerson & { reason: InviteReason };
export type InviteEntry = InviteCandidate & { alreadyInvited: boolean };

interface InviteContext {
  viewerUserId: string | null;
  blockedUserIds: ReadonlySet<string>;
  alreadyInvitedUserIds?: ReadonlySet<string>;
}

/**
 * The literal type lets the compiler check the key against known ones.
 */
export const inviteReasonI18nKey = (reason: InviteReason) =>
  `events.invite.reason.${REASONS[reason].label}` as const;
export const inviteSectionI18nKey = (section: (typeof SECTIONS)[number]) =>
  `events.invite.section.${section}` as const;

export function isSameCoarseCity(
  first: string | null | undefined,
  second: string | null | undefined,
): boolean {
  return eitherContains(trimToLowerCase(first), trimToLowerCase(second));
}

/**
 * Removes blank ids, the viewer, blocked people and internal accounts. Without a signed-in viewer,
 * the comparison with null excludes nobody.
 */
export function filterInviteCandidates(candidates: readonly InviteCandidate[], context: InviteContext) {
  return candidates.filter((candidate) => {
    const id = candidate.userId.trim();
    return (
      id &&
      id !== context.viewerUserId &&
      !context.blockedUserIds.has(id) &&
      !isInternalSuggestedUserAccount(candidate)
    );
  });
}

export function dedupeInviteCandidates(candidates: readonly InviteCandidate[]): InviteCandidate[] {
  const rank = ({ reason }: InviteCandidate) => REASONS[reason].rank;
  const strongest = new Map<string, InviteCandidate>();
  for (const candidate of candidates) {
    const kept = strongest.get(candidate.userId);
    // With equal ranks, the candidate seen first stays. For a person listed as
    // `previously_invited` and then `follower`, 2 is lower than 4, so the second entry replaces
    // the first.
    if (!kept || rank(candidate) < rank(kept)) strongest.set(candidate.userId, candidate);
  }
  // The sort is stable, so people with the same rank keep the order in which they were first seen.
  return [...strongest.values()].sort((a, b) => rank(a) - rank(b));
}

export function buildInviteCandidateSections(candidates: readonly InviteCandidate[], context: InviteContext) {
  // Filtering and ranking come before the fallback name is filled in, so the internal account
  // check sees the original name. People already invited stay in the list and are marked.
  const entries = dedupeInviteCandidates(filterInviteCandidates(candidates, context)).map(
    (candidate): InviteEntry => ({
      ...candidate,
      displayName: trimToNull(candidate.displayName) ?? BRAND_MEMBER_FALLBACK,
      alreadyInvited: context.alreadyInvitedUserIds?.has(candidate.userId) ?? false,
    }),
  );
  // Entries are already sorted by rank, so each section starts with its strongest reasons: in
  // `suggested`, people invited before precede plain suggestions. Empty sections are dropped.
  return SECTIONS.map((section) => ({
    section,
    data: entries.filter(({ reason }) => REASONS[reason].section === section),
  })).filter(({ data }) => data.length > 0);
}
