/*
 * Scores how well an event or venue fits a fan profile and names the reasons. The profile is
 * compiled into ordered lists of rules, then collectFanPassportInterestMatches flattens the target
 * into searchable text, category and venue type and takes at most one match from each list, plus
 * city and verification. The score and the main reason both come from those matches, so the two
 * agree. The order of the rule lists matters, because the first match supplies the reason.
 */
import { containsAny, containsAnyWholePhrase } from '@/core/text/words';
import { readEventCategory } from '@/domain/events/categories/fanEventPredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isNationalTeamSelected } from '@/domain/worldCup/tournament/teamCodes';
import { detectTeamsInEvent } from '@/domain/worldCup/tournament/teamDetection';

import { memoizeByObject } from '../memoizeByObject';
import { clubNames } from './clubTeamMatching';
import { isInPreferredCity, type Labelled, preferredCityLabel } from './declaredTaste';
import {
  FAN_PASSPORT_FAN_INTENT_CATALOG,
  FAN_PASSPORT_LEAGUE_CATALOG,
  FAN_PASSPORT_VENUE_VIBE_CATALOG,
  type FanPassportCatalogEntry,
} from './fanCatalogs';
import { type FanPassportInterestProfile, isSupporterTribe } from './fanInterestProfile';
import { type DiscoveryRankingReason, isClubReason, isNationalTeamReason } from './fanReasons';
import { buildFanPassportDiscoveryHaystack, type FanPassportDiscoveryTarget } from './fanTarget';

export type FanPassportInterestMatch = { reason: DiscoveryRankingReason; label: string; score: number };

export const FAN_PASSPORT_EVENT_BOOST = {
  primaryNational: 55,
  followedNational: 32,
  primaryClub: 24,
  followedClub: 14,
  nearby: 6,
} as const;
/**
 * These values affect only the sum. Which reason is named depends on list order, so
 * 'fan_intent_match' at 14 goes ahead of 'tribe_match' at 16.
 */
export const FAN_PASSPORT_INTEREST_BOOST = {
  supporterGroup: 22,
  tribe: 16,
  league: 18,
  fanIntent: 14,
  venueVibe: 12,
  language: 10,
  culture: 10,
  city: 8,
  verified: 4,
} as const;
/**
 * Limits the total boost of all interests except teams, so that they never outweigh the member's primary national team.
 */
export const FAN_PASSPORT_SECONDARY_BOOST_CAP = 40;

type WordTable = Readonly<Record<string, readonly string[]>>;

/**
 * For a listed code these words replace the language's label as keywords, so the label matches
 * only if it is repeated here. A code without an entry is matched by its label.
 */
const LANGUAGE_WORDS: WordTable = {
  en: ['english', 'english-speaking'],
  es: ['spanish', 'español', 'castellano', 'spanish-speaking', 'latino', 'latin'],
  pt: ['portuguese', 'português', 'brazilian', 'brasil'],
  fr: ['french', 'français'],
  de: ['german', 'deutsch'],
  ar: ['arabic', 'arab'],
};
const CULTURE_WORDS: WordTable = {
  'culture-latam': ['latino', 'latin american', 'latinx', 'hispanic', 'spanish'],
  'culture-euro-football': ['european football', 'spanish football', 'la liga', 'ucl'],
  'culture-brazilian-pt': ['brazilian', 'portuguese', 'brasil', 'samba'],
  'culture-nyc-local': ['local scene', 'city local', 'neighborhood', 'hometown'],
  'culture-jersey-local': ['neighborhood regular', 'local regular', 'nearby community'],
  'culture-family-friendly': ['family friendly', 'family-friendly', 'kids welcome'],
  'culture-lgbtq-friendly': ['lgbtq', 'queer', 'pride'],
};

type Subject = { text: string; category: string; venueType: string; event?: DiscoveryEvent };
type Rule = FanPassportInterestMatch & { holdsFor: (subject: Subject) => boolean };
type Evidence = Omit<FanPassportCatalogEntry, 'id'>;

/**
 * Empty texts are removed because every string includes the empty string, and such a keyword could
 * match any target.
 */
const lowerCased = (...texts: string[]) => texts.map((text) => text.toLowerCase()).filter(Boolean);

function toRules(reason: DiscoveryRankingReason, score: number, evidence: readonly Evidence[]): Rule[] {
  return evidence.map(({ label, keywords, eventCategories = [], venueTypes = [] }) => ({
    reason,
    score,
    label,
    holdsFor: ({ text, category, venueType }) =>
      containsAny(text, keywords) ||
      containsAny(category, eventCategories) ||
      containsAny(venueType, venueTypes),
  }));
}

function teamRules(profile: FanPassportInterestProfile): Rule[] {
  type Team = { code: string; label: string } | undefined;
  const nation = (reason: DiscoveryRankingReason, score: number, team: Team): Rule[] => {
    // A blank code yields no rule, even if the team has a label that could be searched for.
    if (!team?.code.trim()) return [];
    const names = lowerCased(team.label);
    // The label is looked for in the text first; team detection runs only if that fails and the
    // target carries an event.
    const holdsFor = ({ text, event }: Subject) =>
      containsAny(text, names) ||
      (event !== undefined && isNationalTeamSelected(team.code, detectTeamsInEvent(event)));
    return [{ reason, score, label: team.label || reason.replace('_', ' '), holdsFor }];
  };
  const club = (reason: DiscoveryRankingReason, score: number, team: Team, unnamed: string): Rule[] => {
    if (!team) return [];
    const names = clubNames(team.code);
    // Club names must stand as whole phrases, so a short name doesn't match inside a longer word.
    const holdsFor = ({ text }: Subject) => containsAnyWholePhrase(text, names);
    return [{ reason, score, label: team.label || unnamed, holdsFor }];
  };

  const boost = FAN_PASSPORT_EVENT_BOOST;
  // Nations come before clubs and primary teams before followed ones, so the first rule that holds
  // also has the highest score of those that hold: 55, 32, 24, then 14.
  return [
    ...nation('primary_team', boost.primaryNational, profile.primaryNationalTeam),
    ...profile.followedNationalTeams.flatMap((team) => nation('followed_team', boost.followedNational, team)),
    ...club('primary_club_team', boost.primaryClub, profile.primaryClubTeam, 'primary club'),
    ...profile.followedClubTeams.flatMap((team) =>
      club('followed_club_team', boost.followedClub, team, 'followed club'),
    ),
  ];
}

const entriesOf = (choices: readonly Labelled[], catalog: readonly FanPassportCatalogEntry[]) =>
  choices.flatMap(({ id }) => catalog.filter((entry) => entry.id === id));

/** Words in group names that any venue might use to describe itself. */
const EVERYDAY_WORDS = ['night', 'party', 'watch', 'regulars'];
/**
 * A group called 'Madrid Watch Party' gives the whole name and 'madrid'. The words 'watch' and
 * 'party' have five letters and would pass the length test, so they have to be excluded by name.
 */
const isTellingWord = (word: string) => word.length > 4 && !EVERYDAY_WORDS.includes(word.toLowerCase());

/**
 * Cached by profile object, so changes made to a profile after its first use here would not reach
 * the rules.
 */
const ruleListsOf = memoizeByObject((profile: FanPassportInterestProfile): Rule[][] => {
  const boost = FAN_PASSPORT_INTEREST_BOOST;
  const supporterGroups = profile.supporterGroups.map(({ label }) => ({
    label,
    keywords: lowerCased(label, ...label.split(' ').filter(isTellingWord)),
  }));
  const languages = profile.languages.map(({ code, label }) => ({
    label,
    keywords: LANGUAGE_WORDS[code] ?? lowerCased(label),
  }));
  const cultures = profile.cultures.map(({ id, label }) => ({
    label,
    keywords: CULTURE_WORDS[id] ?? lowerCased(label),
  }));
  // Supporter tribes already have a rule in supporterGroups; leaving them in could score the same
  // tribe twice, with 22 and 16.
  const tribes = profile.tribes
    .filter((tribe) => !isSupporterTribe(tribe))
    .map(({ label }) => ({ label, keywords: lowerCased(label) }));
  return [
    teamRules(profile),
    toRules('supporter_group_match', boost.supporterGroup, supporterGroups),
    toRules('league_interest', boost.league, entriesOf(profile.favoriteLeagues, FAN_PASSPORT_LEAGUE_CATALOG)),
    toRules(
      'fan_intent_match',
      boost.fanIntent,
      entriesOf(profile.eventIntents, FAN_PASSPORT_FAN_INTENT_CATALOG),
    ),
    toRules(
      'venue_vibe_match',
      boost.venueVibe,
      entriesOf(profile.venueVibes, FAN_PASSPORT_VENUE_VIBE_CATALOG),
    ),
    toRules('language_preference', boost.language, languages),
    toRules('culture_preference', boost.culture, cultures),
    toRules('tribe_match', boost.tribe, tribes),
  ];
});

export function collectFanPassportInterestMatches(
  target: FanPassportDiscoveryTarget,
  profile: FanPassportInterestProfile,
): FanPassportInterestMatch[] {
  const { event } = target;
  const subject: Subject = {
    text: buildFanPassportDiscoveryHaystack(target),
    category: target.category?.toLowerCase() ?? (event ? readEventCategory(event) : ''),
    venueType: (target.venueType ?? event?.venue.type ?? '').toLowerCase(),
    event,
  };
  const matches: FanPassportInterestMatch[] = [];
  for (const rules of ruleListsOf(profile)) {
    // Taking one match per list keeps long lists from adding up: a target that fits the primary
    // nation and a followed club scores 55, not 69.
    const rule = rules.find(({ holdsFor }) => holdsFor(subject));
    if (rule) matches.push({ reason: rule.reason, label: rule.label, score: rule.score });
  }

  // The target's own values win field by field, with the event's as the fallback.
  const city = {
    cityKey: target.cityKey ?? event?.cityKey,
    cityName: target.cityName ?? event?.venue.location.city,
  };
  if (isInPreferredCity(city, profile)) {
    matches.push({
      reason: 'city_context',
      label: preferredCityLabel(profile),
      score: FAN_PASSPORT_INTEREST_BOOST.city,
    });
  }
  if (target.isVerified) {
    matches.push({
      reason: 'nearby_real_event',
      label: 'verified venue',
      score: FAN_PASSPORT_INTEREST_BOOST.verified,
    });
  }
  return matches;
}

export function scoreFanPassportInterestBoost(
  target: FanPassportDiscoveryTarget,
  profile: FanPassportInterestProfile,
): number {
  let primary = 0;
  let secondary = 0;
  for (const { reason, score } of collectFanPassportInterestMatches(target, profile)) {
    if (isNationalTeamReason(reason) || isClubReason(reason)) primary += score;
    else secondary += score;
  }
  // League 18, intent 14 and vibe 12 make 44, which is cut to 40; with the primary nation the
  // result is 95. Team points need no cap, as at most one team rule contributes.
  return primary + Math.min(secondary, FAN_PASSPORT_SECONDARY_BOOST_CAP);
}

export function resolveFanPassportInterestReason(
  target: FanPassportDiscoveryTarget,
  profile: FanPassportInterestProfile,
): DiscoveryRankingReason {
  const [first] = collectFanPassportInterestMatches(target, profile);
  // Without any match there is still a reason: 'nearby_real_event' for a target with an event or a
  // venue type, 'global_trending' for the rest.
  return first?.reason ?? (target.event || target.venueType ? 'nearby_real_event' : 'global_trending');
}
