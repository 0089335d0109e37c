import { collapseWhitespace } from '@/core/text/trim';

type Rewrites = readonly (readonly [pattern: RegExp, replacement: string])[];

const RESTRICTED_TOURNAMENT_WORDS =
  /world\s*cup|fifa|\bofficial\s+(highlights?|fan\s*zones?|clips?|match\s+clips?)|youtube|tournament\s+mode/i;

const RESTRICTED_LEAGUE_WORDS =
  /\b(nba|nfl|mlb|nhl|uefa|concacaf)\b|\bofficial\s+(watch\s*party|event|knicks)/i;

const TOURNAMENT_REWRITES: Rewrites = [
  [/the\s+world\s+cup\s+starts\s+today/gi, 'Matchday starts today'],
  [/fifa(\s+world\s+cup)?(\s+fan\s+festival)?/gi, 'Matchday'],
  [/world\s*cup\s+mode/gi, 'Matchday Mode'],
  [/world\s*cup/gi, 'Matchday'],
  [/fan\s+festival/gi, 'matchday festival'],
  [/\bofficial\s+fan\s*zones?/gi, 'public viewing spots'],
  [/\bofficial\s+highlights?/gi, 'highlights'],
  [/\bofficial\s+clips?/gi, 'clips'],
  [/\bofficial\s+match\s+clips?/gi, 'match clips'],
  [/fresh\s+from\s+youtube/gi, 'Matchday clips around you'],
  [/live\s+from\s+youtube/gi, 'Live now'],
  [/watch\s+on\s+youtube/gi, 'Watch on source'],
  [/\bon\s+youtube\b/gi, ''],
];

/**
 * If a pattern matches a title, the replacement becomes the whole title. In a description, it replaces only the
 * matching words.
 */
const HEADLINE_REWRITES: Rewrites = [
  [/nba\s+parade\s+for\s+new\s+york\s+knicks/gi, 'NYC basketball parade fan meetup'],
  [/world\s*cup\s+watch\s+party/gi, 'Matchday watch party'],
  [/fifa\s+event/gi, 'Matchday event'],
  [/\bofficial\s+knicks\s+event/gi, 'Basketball fan meetup'],
];

const LEAGUE_REWRITES: Rewrites = [
  [/\bNBA\b/g, 'basketball'],
  [/\bNFL\b/g, 'football'],
  [/\bMLB\b/g, 'baseball'],
  [/\bNHL\b/g, 'hockey'],
  [/\b(UEFA|CONCACAF)\b/gi, 'soccer'],
  [/\bNew York Knicks\b/gi, 'NYC fans'],
  [/\bofficial\s+watch\s+party\b/gi, 'community watch party'],
  [/\bofficial\s+fan\s+zone\b/gi, 'public viewing spot'],
  [/\bofficial\s+event\b/gi, 'community event'],
];

/**
 * Links, mail addresses and handles, with the space before them. Rewriting their words would make them lead elsewhere.
 */
const ADDRESSES = /((?:^|\s)\S*(?:@|:\/\/|\w\.[a-z]{2})\S*)/g;

function rewrite(text: string, ...tables: Rewrites[]): string {
  return tables.flat().reduce((result, [pattern, replacement]) => result.replace(pattern, replacement), text);
}

export function containsRestrictedTournamentUserCopy(text: string): boolean {
  return RESTRICTED_TOURNAMENT_WORDS.test(text);
}

export function containsRestrictedLeagueEventCopy(text: string): boolean {
  return RESTRICTED_LEAGUE_WORDS.test(text) || containsRestrictedTournamentUserCopy(text);
}

export function containsAppReviewRestrictedEventCopy(...texts: (string | null | undefined)[]): boolean {
  return texts.some((text) => containsRestrictedLeagueEventCopy(text ?? ''));
}

export function withoutAddresses(text: string): string {
  return text.replace(ADDRESSES, '');
}

export function sanitizeRestrictedTournamentUserCopy(text: string): string {
  return collapseWhitespace(rewrite(text, TOURNAMENT_REWRITES));
}

export function sanitizeEventTitleForDisplay(title: string): string {
  const headline = HEADLINE_REWRITES.find(([pattern]) => title.search(pattern) !== -1);
  return headline?.[1] ?? sanitizeRestrictedTournamentUserCopy(rewrite(title, LEAGUE_REWRITES));
}

export function sanitizeEventDescriptionForDisplay(description: string): string {
  const trimmed = description.trim();
  if (!trimmed) return description;
  const rewritten = trimmed
    .split(ADDRESSES)
    .map((part, index) =>
      index % 2 ? part : rewrite(part, HEADLINE_REWRITES, LEAGUE_REWRITES, TOURNAMENT_REWRITES),
    )
    .join('');
  return rewritten === trimmed ? trimmed : rewritten.split('\n').map(collapseWhitespace).join('\n').trim();
}
