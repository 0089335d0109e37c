/*
 * Judges by category and wording whether a card suits a themed tab or the World Cup. Both tests
 * search the same lower-case text made from the card's fields. Categories and explicit marks are
 * checked first, and wording is the weaker evidence that needs support in some cases.
 */
import { trimToNull } from '@/core/text/trim';

import type { PulseCard } from '../cards/pulseCard';
import { isBackendPulseSubject } from '../pulseScore';

type Theme = 'sports' | 'music' | 'nightlife';
type TournamentHints = {
  worldCupMode?: boolean;
  linkedMatchId?: string;
  teamCountry?: string;
  eventType?: string;
};

/**
 * The patterns have no flag for ignoring case, so they work on the lower-case result of `cardText`
 * and new words must be lower case too. The word boundaries keep "bar" from matching "barcelona".
 */
const THEMES: Record<Theme, { categories: string[]; wording: RegExp }> = {
  sports: {
    categories: ['sports', 'watch_party'],
    wording:
      /\b(world cup|watch party|sports bar|soccer|football|mlb|nba|nfl|nhl|mets|yankees|red sox|knicks|nets|matchday|fan zone)\b/,
  },
  music: {
    categories: ['music'],
    wording: /\b(concert|live music|dj|latin night|music hall|mercury lounge|orchestra|band|festival)\b/,
  },
  nightlife: {
    categories: ['nightlife'],
    wording: /\b(club|party|rooftop|bar|lounge|late night|nightlife|after dark)\b/,
  },
};

/**
 * The `.?` accepts "fan zone", "fan-zone" and "fanzone" alike.
 */
const WORLD_CUP_WORDING = /\b(world cup|fifa|matchday|fan.?zone|watch.?party|supporter|national team)\b/;
const WORLD_CUP_TAG = /^(world[_-]cup|matchday|fan[_-]zone|watch[_-]party)$/i;
const WORLD_CUP_EVENT_TYPE = /^(watch_party|fan_meetup|fan_zone|matchday|supporter_update)$/i;

function cardText({ title, activityText, venueName, category, tags = [] }: PulseCard): string {
  // `join` turns missing fields into empty strings, so the word "undefined" never gets into the
  // searched text.
  return [title, activityText, venueName, category, ...tags].join(' ').toLowerCase();
}

/** A backend event has a reliable category, so its text isn't searched for the theme's words. */
export function matchesThemedTab(card: PulseCard, theme: Theme): boolean {
  const { categories, wording } = THEMES[theme];
  return categories.includes(card.category) || (!isBackendPulseSubject(card) && wording.test(cardText(card)));
}

export function isWorldCupCard(card: PulseCard & TournamentHints): boolean {
  // A `worldCupMode` of false overrides `isWorldCup`, but it doesn't settle the matter: the checks
  // below can still accept the card.
  if ((card.worldCupMode ?? card.isWorldCup) || trimToNull(card.linkedMatchId)) return true;
  if (card.category === 'watch_party' || card.category === 'fan_meetup') return true;
  if (WORLD_CUP_EVENT_TYPE.test(card.eventType ?? '') || card.tags?.some((tag) => WORLD_CUP_TAG.test(tag)))
    return true;

  const text = cardText(card);
  if (/world cup|fifa/.test(text)) return true;
  const hasWording = WORLD_CUP_WORDING.test(text);
  const isSports = card.category === 'sports';
  // Words such as "matchday" are too general alone. "Matchday drinks" in the nightlife category is
  // rejected, yet accepted once a team country is set. Without a country, the card must also be in
  // sports or mention soccer or football.
  return trimToNull(card.teamCountry)
    ? hasWording || isSports
    : hasWording && (isSports || /soccer|football/.test(text));
}
