import { slugify } from '@/core/text/slug';
import { trimToLowerCase, trimToNull } from '@/core/text/trim';
import { readRecord, readString, type UnknownRecord } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterMainFeedEvents } from '@/domain/events/time/eventTimeStatus';

export interface NflGameEventInput {
  eventId: string;
  sourceName?: string;
  title?: string;
  category?: string;
  sourcePayload?: UnknownRecord | null;
  cityKey?: string;
}

const GATHERINGS = ['watch_party', 'fan_zone'];

export function isNflScheduleGameEvent(game: Omit<NflGameEventInput, 'eventId'>): boolean {
  const { league, source, event_category } = readRecord(game.sourcePayload);
  const isSport = trimToLowerCase(game.category ?? event_category) === 'sports';
  return game.sourceName === 'ESPN NFL' || (league === 'NFL' && (source === 'espn_nfl' || isSport));
}

function toSourceEventId(espnId: unknown): string | null {
  const id = trimToNull(espnId);
  return id && `espn_nfl:${id}`;
}

export function resolveNflGameSourceEventId(game: Pick<NflGameEventInput, 'sourcePayload'>): string | null {
  const { espnId, matchId } = readRecord(game.sourcePayload);
  return toSourceEventId(typeof espnId === 'string' ? espnId : matchId);
}

function isGathering({ category, sourcePayload, featureTags = [] }: DiscoveryEvent): boolean {
  const words = [sourcePayload?.event_category, ...featureTags].map(trimToLowerCase);
  return category === 'watch_party' || words.some((word) => GATHERINGS.includes(word));
}

function isLinkedTo(game: NflGameEventInput, { sourcePayload }: DiscoveryEvent): boolean {
  const payload = readRecord(sourcePayload);
  const sourceId = resolveNflGameSourceEventId(game);
  const namedSourceIds = [trimToNull(payload.linked_game_source_event_id), toSourceEventId(payload.matchId)];
  return (
    trimToNull(payload.linked_game_watch_event_id) === game.eventId ||
    (sourceId !== null && namedSourceIds.includes(sourceId))
  );
}

const toWords = (text: string) => slugify(text, ' ');

/**
 * "NE" and "LA" are part of many words. So a code with two letters must be a whole word, and a longer name must be at
 * the start of a word.
 */
function namesTeam(
  { title, description = '', tags, featureTags = [] }: DiscoveryEvent,
  team: string,
): boolean {
  const text = ` ${toWords([title, description, ...tags, ...featureTags].join(' '))} `;
  return team !== '' && text.includes(team.length <= 2 ? ` ${team} ` : ` ${team}`);
}

export function findWatchPartiesForNflGame(
  game: NflGameEventInput,
  events: readonly DiscoveryEvent[],
  now?: Date,
): DiscoveryEvent[] {
  if (!isNflScheduleGameEvent(game)) return [];

  const parties = filterMainFeedEvents(events, now).filter(
    (event) => event.id !== game.eventId && isGathering(event),
  );
  const linked = parties.filter((party) => isLinkedTo(game, party));
  if (linked.length > 0) return linked;

  const { awayAbbreviation, homeAbbreviation } = readRecord(game.sourcePayload);
  const [away = '', home = ''] = (game.title ?? '').split(' at ');
  const teams = [readString(awayAbbreviation) ?? away, readString(homeAbbreviation) ?? home].map(toWords);
  return parties.filter((party) => teams.every((team) => namesTeam(party, team)));
}
