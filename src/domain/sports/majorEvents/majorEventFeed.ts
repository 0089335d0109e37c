/*
 * Decides which discovery events belong to a major event, and which of them go with one of its
 * fixtures. A fixture's events must first pass the main feed's filter and the relevance check.
 * After that an explicit match id in the payload counts for more than team names in the text.
 */
import { readString } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterMainFeedEvents } from '@/domain/events/time/eventTimeStatus';
import { isSerpApiUnapprovedCandidate } from '@/domain/worldCup/tournament/relevance';

import { joinSignalText } from '../relevanceInput';
import type { MajorEvent, MajorEventFixture, MajorEventRelevanceInput } from './majorEvent';

type RelevanceInput = MajorEventRelevanceInput & { reviewStatus?: string | null };

export function isMajorEventRelevantInput(config: MajorEvent, input: RelevanceInput): boolean {
  return !isSerpApiUnapprovedCandidate(input) && config.relevance.hasSignal(input);
}

export function isMajorEventRelevantEvent(config: MajorEvent, event: DiscoveryEvent): boolean {
  return isMajorEventRelevantInput(config, config.relevance.eventToInput(event));
}

const toWords = (text: string) =>
  text
    .trim()
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, ' ');

function mentionsTeam(event: DiscoveryEvent, team: string): boolean {
  const name = toWords(team);
  // A name with no Latin letters or digits becomes blank, and a blank would be found in nearly any
  // text.
  if (!name.trim() || name.includes('tbd')) return false;
  return toWords(joinSignalText(event.title, event.description, event.tags)).includes(name);
}

export function findEventsForMajorEventMatch(
  config: MajorEvent,
  match: MajorEventFixture,
  events: readonly DiscoveryEvent[],
): DiscoveryEvent[] {
  const candidates = filterMainFeedEvents(events).filter((event) => isMajorEventRelevantEvent(config, event));
  const linked = candidates.filter(
    ({ sourcePayload }) =>
      (readString(sourcePayload?.match_id) ?? readString(sourcePayload?.matchId)) === match.id,
  );
  const { homeTeam = '', awayTeam = '' } = match;
  // Names are a fallback for scheduled games without a link; a live or final game gets its linked
  // events or none.
  if (linked.length > 0 || match.status !== 'scheduled') return linked;
  return candidates.filter((event) => mentionsTeam(event, homeTeam) && mentionsTeam(event, awayTeam));
}
