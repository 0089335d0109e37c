/*
 * Builds a few titled sections from a list of clips and a list of event cards. Four offers are
 * handled in order, and each takes only content that no earlier section shows. Content is compared
 * by key and not by id, so the same video under two ids appears once. An offer with nothing left
 * produces no section, so the result may be empty.
 */
import { t } from '@i18n/i18n';

import { nowIso } from '@/core/time/instants';

import type { PulseCard } from '../cards/pulseCard';
import type { PulseLiveClip } from '../clips/pulseLiveClip';
import { matchesPulseNearbyCity, type NearbyAnchor } from '../nearbyCity';
import {
  buildPulseLiveClipContentKey,
  collectContentKeys,
  dedupeByContentKey,
  excludeContentKeys,
} from '../pools/contentKeys';
import { filterLiveHighlightPoolClips } from '../pools/surfacePools';
import { mapPulseCardToClip } from '../selection/highlightCandidates';
import { isPulseEventMomentClip, isPulseHighlightContentClip } from './clipTests';
import { type PulseHighlightTeamContext, selectTeamClips } from './teamClips';

export type PulseHighlightFallbackSection = { id: string; title: string; clips: PulseLiveClip[] };

const isPulseWatchPartyEventCard = ({ category }: PulseCard) =>
  category === 'watch_party' || category === 'fan_meetup';

/**
 * The overrides follow the spread, so they win over the mapped card. The creator is cleared and
 * the venue's name takes its place. A card without a start time gets the current time as
 * `createdAt`.
 */
function mapWatchPartyToClip(card: PulseCard): PulseLiveClip {
  return {
    ...mapPulseCardToClip(card),
    id: `wp_${card.eventId}`,
    creatorId: undefined,
    creatorName: card.venueName,
    sourceLabel: 'Watch party',
    createdAt: card.startsAt ?? nowIso(),
  };
}

export function buildPulseHighlightFallbackSections({
  clips,
  eventCards,
  anchor,
  teams,
  sectionLimit = 4,
}: {
  clips: readonly PulseLiveClip[];
  eventCards: readonly PulseCard[];
  anchor: NearbyAnchor;
  teams?: PulseHighlightTeamContext;
  sectionLimit?: number;
}): PulseHighlightFallbackSection[] {
  const pool = filterLiveHighlightPoolClips(clips);
  const watchParties = eventCards.filter(
    (card) => isPulseWatchPartyEventCard(card) && matchesPulseNearbyCity(card, anchor),
  );
  // The order sets the priority when a clip fits several offers. The arrow around
  // `isPulseHighlightContentClip` is needed, since `filter` would otherwise pass the index as
  // `nowMs`.
  const offers = [
    { id: 'latest_highlights', candidates: pool.filter((clip) => isPulseHighlightContentClip(clip)) },
    { id: 'event_moments', candidates: pool.filter(isPulseEventMomentClip) },
    { id: 'watch_parties_near_you', candidates: watchParties.map(mapWatchPartyToClip) },
    { id: 'team_highlights', candidates: selectTeamClips(pool, teams) },
  ] as const;

  const keyOf = buildPulseLiveClipContentKey;
  const sections: PulseHighlightFallbackSection[] = [];
  for (const { id, candidates } of offers) {
    // Holds only what is shown so far, not what the limit cut off. If six highlights are also
    // event moments and the limit is 4, the first section takes four and the second still gets the
    // other two.
    const used = collectContentKeys(
      sections.flatMap((section) => section.clips),
      keyOf,
    );
    // The limit comes last, so repeated clips don't use up places.
    const taken = dedupeByContentKey(excludeContentKeys(candidates, used, keyOf), keyOf).slice(
      0,
      sectionLimit,
    );
    if (taken.length > 0) sections.push({ id, title: t(`pulse.clipLists.sections.${id}`), clips: taken });
  }
  return sections;
}
