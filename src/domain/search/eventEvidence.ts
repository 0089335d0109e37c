import type { Translate } from '@i18n/translationKey';

import { isUuid } from '@/core/text/uuid';
import { currentTime } from '@/core/time/clock';
import { unique } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveEventExternalLinks } from '@/domain/events/tickets/ticketLinks';
import {
  type EventLifecycleInput,
  lifecycleInputFromDiscoveryEvent,
  resolveEventLifecycle,
} from '@/domain/events/time/eventLifecycle';
import { canSubmitGoingMaybeRsvp, resolveRsvpClosesAtIso } from '@/domain/events/time/rsvpWindow';
import { isPositiveEventCount } from '@/domain/events/trust/trustedCounts';
import {
  canonicalPulseScoreOf,
  type EventPulseTier,
  parseEventPulseTier,
} from '@/domain/pulse/canonicalPulse';

export interface SearchEventEvidence {
  goingCount?: number;
  pulseTier?: EventPulseTier;
  music?: string[];
  hasTicketInformation?: true;
}

/** Stored with a search result, so that the app can tell at any later time whether RSVPs are still open. */
export interface SearchEventRsvpGate {
  lifecycleInput: EventLifecycleInput;
  rsvpClosesAt: string | null;
}

export type EventDiscoveryDecisionSignals = {
  music: string[];
  hasTicketInformation: boolean;
  /** Whether a cover charge and the crowd matter at this kind of event. */
  coverRelevant: boolean;
};
export type SearchDecisionRsvpAvailability = 'open' | 'closed' | 'unavailable';

// prettier-ignore
const GENRE_LABELS = [
  'Afrobeats', 'Amapiano', 'Bachata', 'Dembow', 'Dancehall', 'Disco', 'EDM', 'House', 'Jazz', 'Latin', 'Merengue', 'R&B',
  'Reggaeton', 'Rock', 'Salsa', 'Techno', 'Trance',
];
const GENRES = new Map([
  ...GENRE_LABELS.map((label) => [label.toLowerCase(), label] as const),
  ['drum and bass', 'Drum & bass'],
  ['hip hop', 'Hip-hop'],
]);
const MAX_GENRES = 2;
const COVER_CATEGORIES = new Set(['music', 'nightlife', 'festival']);

function genreFromTag(tag: string): string | undefined {
  const bare = tag
    .trim()
    .toLowerCase()
    .replace(/^#?(?:(?:music|genre)\s*[:=/])?/, '');
  return GENRES.get(bare.replace(/[\s_-]+/g, ' ').trim());
}

export function resolveEventDiscoveryDecisionSignals(event: DiscoveryEvent): EventDiscoveryDecisionSignals {
  const { sceneTags = [], vibeTags = [], tags } = event;
  const links = resolveEventExternalLinks({ ...event, eventId: event.backendEventId ?? event.id });
  return {
    music: unique([...sceneTags, ...vibeTags, ...tags].flatMap((tag) => genreFromTag(tag) ?? [])).slice(
      0,
      MAX_GENRES,
    ),
    hasTicketInformation: links.ticketLink !== null || links.additionalTicketLinks.length > 0,
    coverRelevant: COVER_CATEGORIES.has(event.category),
  };
}

export function buildSearchEventEvidence(event: DiscoveryEvent): SearchEventEvidence | undefined {
  if (event.source === 'world_cup_local' || !isUuid(event.id)) return undefined;
  const { music, hasTicketInformation } = resolveEventDiscoveryDecisionSignals(event);
  const pulseTier =
    canonicalPulseScoreOf(event.pulseScore) === null ? undefined : parseEventPulseTier(event.pulseTier);

  const evidence: SearchEventEvidence = {};
  if (isPositiveEventCount(event.goingCount)) evidence.goingCount = event.goingCount;
  if (pulseTier) evidence.pulseTier = pulseTier;
  if (music.length > 0) evidence.music = music;
  if (hasTicketInformation) evidence.hasTicketInformation = true;
  return Object.keys(evidence).length > 0 ? evidence : undefined;
}

export function searchEventEvidenceLabels(evidence: SearchEventEvidence | undefined, t: Translate): string[] {
  const { pulseTier, goingCount } = evidence ?? {};
  return [
    ...(pulseTier ? [t(`sceneSearch.evidence.pulseTier.${pulseTier}`)] : []),
    ...(isPositiveEventCount(goingCount)
      ? [t('sceneSearch.evidence.markedGoing', { count: goingCount })]
      : []),
  ];
}

export function buildSearchEventRsvpGate(event: DiscoveryEvent): SearchEventRsvpGate | undefined {
  if (!isUuid(event.id)) return undefined;
  return {
    lifecycleInput: lifecycleInputFromDiscoveryEvent(event),
    rsvpClosesAt: resolveRsvpClosesAtIso(event),
  };
}

export function resolveSearchDecisionRsvpAvailability(
  { eventId, rsvpGate }: { eventId: string; rsvpGate?: SearchEventRsvpGate },
  nowMs = currentTime(),
): SearchDecisionRsvpAvailability {
  if (!isUuid(eventId) || !rsvpGate) return 'unavailable';
  const lifecycle = resolveEventLifecycle(rsvpGate.lifecycleInput, new Date(nowMs));
  return canSubmitGoingMaybeRsvp({ lifecycle, rsvpClosesAt: rsvpGate.rsvpClosesAt, nowMs })
    ? 'open'
    : 'closed';
}
