/*
 * Decides from an event's words, match id and payload flags whether it belongs to a given sports
 * event. For most tournaments here, a converter from inputWithFlags turns a DiscoveryEvent into a
 * relevance input, and a test from signalTest then judges that input. The two must be used as a
 * pair, since the test sees a payload flag only if the matching converter has read it. NFL adds a
 * schedule check to its converter, and LA28 has a words-only test.
 */
import { trimToEmpty } from '@/core/text/trim';
import { escapeRegExp } from '@/core/text/words';
import { isNflScheduleGameEvent } from '@/domain/event-detail/nflWatchParties';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { NFL_2026_TEAMS } from '../catalogs/proTeams';
import { joinSignalText, readPayloadFlag, toSportsRelevanceInput } from '../relevanceInput';
import type { MajorEventRelevanceInput } from './majorEvent';
import {
  COPA_AMERICA_MATCH_ID_PATTERN,
  EURO_2028_MATCH_ID_PATTERN,
  MARCH_MADNESS_MATCH_ID_PATTERN,
  SUPER_BOWL_MATCH_ID_PATTERN,
} from './tournamentFixtures';

/**
 * The flag is written after the spread, so it replaces any isMajorEventContent that the shared
 * conversion may have set.
 */
function inputWithFlags(...flagKeys: string[]) {
  return (event: DiscoveryEvent): MajorEventRelevanceInput => ({
    ...toSportsRelevanceInput(event),
    isMajorEventContent: readPayloadFlag(event, ...flagKeys),
  });
}

/**
 * One hit among words, match id and flag is enough. The patterns must stay without the g flag:
 * test() on a global pattern remembers its last position, so a shared pattern could give different
 * answers for the same text.
 */
function signalTest(fixtureId: RegExp, ...keywords: RegExp[]) {
  return (input: MajorEventRelevanceInput): boolean => {
    const text = joinSignalText(input.title, input.description, input.tags, input.category);
    return (
      keywords.some((pattern) => pattern.test(text)) ||
      fixtureId.test(trimToEmpty(input.matchId)) ||
      input.isMajorEventContent === true
    );
  };
}

export const eventToSuperBowlRelevanceInput = inputWithFlags('is_super_bowl_event', 'isSuperBowlEvent');
/**
 * General football words count too, so "Halftime tailgate" has a signal without naming the game.
 */
export const hasSuperBowlSignal = signalTest(
  SUPER_BOWL_MATCH_ID_PATTERN,
  /\b(super\s*bowl|nfl|big\s*game|halftime|tailgate)\b/i,
);

export const eventToEuro2028RelevanceInput = inputWithFlags('is_euro_2028_event', 'isEuro2028Event');
export const hasEuro2028Signal = signalTest(
  EURO_2028_MATCH_ID_PATTERN,
  /\b(euro\s*2028|uefa\s*euro|european\s*championship)\b/i,
);

export const eventToCopaAmericaRelevanceInput = inputWithFlags('is_copa_america_event', 'isCopaAmericaEvent');
export const hasCopaAmericaSignal = signalTest(
  COPA_AMERICA_MATCH_ID_PATTERN,
  /\b(copa\s*am[eé]rica|conmebol)\b/i,
);

export const eventToMarchMadnessRelevanceInput = inputWithFlags(
  'is_march_madness_event',
  'isMarchMadnessEvent',
);
export const hasMarchMadnessSignal = signalTest(
  MARCH_MADNESS_MATCH_ID_PATTERN,
  /\b(march\s*madness|ncaa\s*tournament|final\s*four|bracket)\b/i,
);

export const eventToUsOpen2026RelevanceInput = inputWithFlags('is_us_open_event', 'isUsOpenEvent');
export const hasUsOpen2026Signal = signalTest(
  /^uso2026-/,
  /\b(us\s*open|u\.s\.\s*open|usta|flushing\s*meadows|fan\s*week|billie\s*jean\s*king|arthur\s*ashe)\b/i,
);

export const eventToTourChampionship2026RelevanceInput = inputWithFlags(
  'is_tour_championship_event',
  'isTourChampionshipEvent',
);
export const hasTourChampionship2026Signal = signalTest(
  /^tour2026-/,
  /\b(tour championship|fedex\s*cup|east lake|pga tour|golf watch|golf viewing)\b/i,
);

/**
 * Escaping comes first, because it would otherwise escape the backslash of the inserted \s+. The
 * looser spacing lets a name match across double spaces or a line break.
 */
const NFL_TEAM_NAMES = NFL_2026_TEAMS.map((team) => escapeRegExp(team.label).replace(/\s+/g, '\\s+')).join(
  '|',
);

/** Soccer matches have a kickoff too, so this ignores texts about soccer. */
const KICKOFF_OUTSIDE_SOCCER =
  /^(?!.*\b(soccer|f[uú]tbol|futebol|world cup|premier league|la liga|champions league|mls)\b).*\bkickoff\b/is;

const readNflFlags = inputWithFlags('is_nfl_event', 'isNflEvent');
/**
 * A game from the NFL schedule counts as NFL content even when its payload has no flag.
 */
export function eventToNfl2026RelevanceInput(event: DiscoveryEvent): MajorEventRelevanceInput {
  const input = readNflFlags(event);
  return isNflScheduleGameEvent(event) ? { ...input, isMajorEventContent: true } : input;
}
/**
 * The patterns are alternatives, so a soccer word blocks only the kickoff pattern: "MLS kickoff"
 * has no signal, but "NFL and MLS kickoff" has one through "nfl".
 */
export const hasNfl2026Signal = signalTest(
  /^nfl2026-/,
  /\b(nfl|football watch|tailgate|super bowl)\b/i,
  KICKOFF_OUTSIDE_SOCCER,
  new RegExp(`\\b(${NFL_TEAM_NAMES})\\b`, 'i'),
);

/**
 * The word for the Games needs 2028 right after it, so a bare "Olympics" isn't enough.
 */
const LA28_KEYWORDS = /\b(la\s?28|(olympics?|olympiques|olímpicos|olimpíadas)\s+2028)\b/i;

/**
 * Reads neither category, match id nor flag, unlike the tests built by signalTest.
 */
export function hasLa28Signal({ title, description, tags }: MajorEventRelevanceInput): boolean {
  return LA28_KEYWORDS.test(joinSignalText(title, description, tags));
}
