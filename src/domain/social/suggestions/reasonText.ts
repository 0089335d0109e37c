/*
 * Holds the fixed reason texts, cleans stored reasons and translates them for display. Cleaning
 * collapses whitespace and empties texts that look like machine data, and formatting then puts the
 * default reason in their place. Translation works back from the English text to a key and returns
 * a text it doesn't recognize unchanged.
 */
import type { Translate } from '@i18n/translationKey';

import { collapseWhitespace } from '@/core/text/trim';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';

/**
 * Reasons are stored as English texts, because the backend also writes them and the rules compare them. The keys are
 * those of the translations.
 */
export const SUGGESTION_REASONS = {
  suggested: 'Suggested for you',
  yourTeam: 'One of your teams',
  localTeam: 'Based in your selected city',
  yourTeams: 'Also follows your teams',
  sameEvent: 'Going to the same event',
  nearYou: 'Fan near you',
  mayKnow: 'Fan you may know',
  activeHere: 'Active in your city',
  inContacts: 'In your contacts',
  yourScene: 'Matches your scene',
  yourInterests: 'Matches your interests',
  nearbyVenue: 'Venue with events near you',
  hostsYourScene: 'Hosts scenes like yours',
  hostsEvents: 'Hosts events you may like',
  nearbyArtist: 'Artist performing near you',
} as const;

const REASONS_WITH_NAME = [
  ['alsoFollows', 'Also follows '],
  ['activeIn', 'Active in '],
  ['popularIn', 'Popular in '],
  ['visitingIn', 'In '],
] as const;

const MUTUAL_FOLLOWS = /^(\d+) mutual follows?$/;
/**
 * Matches an underscore or the first two groups of a UUID, so `mutual_follow` counts as machine
 * text.
 */
const MACHINE_TEXT = /_|[\da-f]{8}-[\da-f]{4}-/i;

export function sanitizeSuggestedFollowReason(reason: string | null | undefined): string {
  const text = collapseWhitespace(reason ?? '');
  return MACHINE_TEXT.test(text) ? '' : text;
}

export function formatSuggestedFollowReason(reason: string | null | undefined): string {
  return sanitizeSuggestedFollowReason(reason) || SUGGESTION_REASONS.suggested;
}

function isFixedReasonName(name: string): name is keyof typeof SUGGESTION_REASONS {
  return name in SUGGESTION_REASONS;
}

export function localizeSuggestedFollowReason(reason: string, t: Translate): string {
  // Exact texts must be tried before the openings: `In your contacts` also starts with `In ` and
  // would otherwise be treated as a city.
  const fixed = Object.keys(SUGGESTION_REASONS)
    .filter(isFixedReasonName)
    .find((name) => SUGGESTION_REASONS[name] === reason);
  if (fixed) return t(`following.reasons.${fixed}`);

  // The count is still a string here, so even `0` is truthy and gets the translation for mutual
  // follows.
  const mutualCount = MUTUAL_FOLLOWS.exec(reason)?.[1];
  if (mutualCount) return t('following.reasons.mutual', { count: Number(mutualCount) });

  const named = REASONS_WITH_NAME.find(([, opening]) => reason.startsWith(opening));
  if (!named) return reason;

  const [key, opening] = named;
  // `Popular in Miami` leaves `Miami`, which is localized as a city; only `alsoFollows` is
  // followed by a team.
  const name = reason.slice(opening.length);
  const shown = key === 'alsoFollows' ? localizeTeamName(name, t) : localizeStoredCityName(name, null, t);
  return t(`following.reasons.${key}`, { name: shown });
}
