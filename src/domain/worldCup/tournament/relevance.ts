/*
 * Decides whether an event belongs in the World Cup feed. An event is first flattened into a plain
 * input, partly from its loosely typed payload, and the rules then work on that input alone, so
 * they can also be applied to data that isn't a full event. Exclusions by origin take precedence
 * over signals, and one signal is enough. The feed check also asks whether the event suits the
 * main feed at the given time.
 */
import { currentDate } from '@/core/time/clock';
import { readString, readStringList } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isMainFeedEvent } from '@/domain/events/time/eventTimeStatus';
import {
  joinSignalText,
  readPayloadFlag,
  toSportsRelevanceInput,
  type SportsRelevanceInput,
} from '@/domain/sports/relevanceInput';

export interface WorldCupRelevanceInput extends SportsRelevanceInput {
  isWorldCupEvent?: true | null;
  isGeneralEvent?: true | null;
  vibeTags?: readonly string[];
  featureTags?: readonly string[];
  eventCategory?: string;
  /** A missing status counts as approved. */
  reviewStatus?: string | null;
}

/**
 * `\s*` also accepts joined words such as the tag "WorldCup". The `\b` at both ends demands whole
 * words, so "supporters" doesn't count as "supporter". Without a `g` flag, `test` keeps no
 * position between calls, and the shared pattern can be reused.
 */
export const WORLD_CUP_SIGNAL_WORDS =
  /\b(world\s*cup|fifa|watch\s*party|fan\s*zone|viewing\s*party|match\s*viewing|supporter|matchday|soccer\s*watch)\b/i;

function signalText(input: WorldCupRelevanceInput): string {
  const { title, description, tags, vibeTags, featureTags, eventCategory, category } = input;
  return joinSignalText(title, description, tags, vibeTags, featureTags, eventCategory, category);
}

/**
 * Any one of the four signals is enough. An empty match id isn't a signal.
 */
export function hasWorldCupSignal(input: WorldCupRelevanceInput): boolean {
  return (
    WORLD_CUP_SIGNAL_WORDS.test(signalText(input)) ||
    Boolean(input.matchId) ||
    input.isWorldCupEvent === true ||
    [input.category, input.eventCategory].includes('fan_zone')
  );
}

/** Whether the event was found by web search and hasn't been approved by a reviewer. */
export function isSerpApiUnapprovedCandidate(
  input: Pick<WorldCupRelevanceInput, 'sourceName' | 'sourcePayload' | 'reviewStatus'>,
): boolean {
  // The origin may be recorded in any of these three fields. Case is ignored and part of the value
  // is enough, so "SerpApi" matches.
  const origins = [input.sourceName, input.sourcePayload?.sourceType, input.sourcePayload?.seed];
  const isFromSearch = origins.some((origin) => readString(origin)?.toLowerCase().includes('serpapi'));
  // Any status other than "approved" holds a search result back, even an empty one; only null and
  // undefined fall back to approved.
  return isFromSearch && (input.reviewStatus ?? 'approved').toLowerCase() !== 'approved';
}

/** Taking place in a host city isn't enough. The app's built-in events never count. */
export function isWorldCupRelevantInput(input: WorldCupRelevanceInput): boolean {
  return (
    input.source !== 'world_cup_local' && !isSerpApiUnapprovedCandidate(input) && hasWorldCupSignal(input)
  );
}

/**
 * `vibe_tags` is used only if it is an array, otherwise `vibeTags` is read. The shared sports
 * fields are spread last, so they win wherever both set the same field.
 */
export function eventToWorldCupRelevanceInput(event: DiscoveryEvent): WorldCupRelevanceInput {
  const payload = event.sourcePayload;
  return {
    isWorldCupEvent: readPayloadFlag(event, 'is_world_cup_event', 'isWorldCupEvent'),
    isGeneralEvent: readPayloadFlag(event, 'is_general_event', 'isGeneralEvent'),
    vibeTags: readStringList(Array.isArray(payload?.vibe_tags) ? payload.vibe_tags : payload?.vibeTags),
    featureTags: readStringList(payload?.feature_tags),
    eventCategory: readString(payload?.event_category) ?? undefined,
    ...toSportsRelevanceInput(event),
  };
}

export function isWorldCupRelevantEvent(event: DiscoveryEvent): boolean {
  return isWorldCupRelevantInput(eventToWorldCupRelevanceInput(event));
}

export function isValidWorldCupFeedEvent(event: DiscoveryEvent, now = currentDate()): boolean {
  return isMainFeedEvent(event, now) && isWorldCupRelevantEvent(event);
}
