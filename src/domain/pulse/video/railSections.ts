/*
 * Decides which video rails a screen shows, in which order and under which titles. Two tables map
 * a section id to one title name per surface, and `resolveTitle` picks the name and translates it
 * with the city and team. The apply functions return copies with the new titles and leave a
 * section's own title where the tables have none. Merging compares the titles that the sections
 * have at that moment, so new titles have to be applied before it.
 */
import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { dedupeAndMergeByKey, uniqueBy } from '@/core/values/lists';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { canonicalTeamCodeOf, resolveWorldCupTeam } from '@/domain/worldCup/tournament/teams';

import type { VideoMomentSection } from './momentRails';
import type { YoutubeVideoSection } from './signalRails';
import type { VideoMoment } from './videoMoment';

export const VIDEO_RAIL_MIN_SCROLL_ITEMS = 2;

const PULSE_SECTION_ORDER = ['trending_clips', 'official_highlights', 'goal_reactions'];

export type VideoTitleContext = {
  surface: 'pulse' | 'team' | 'city';
  cityLabel?: MaybeText;
  teamLabel?: MaybeText;
};

/**
 * Goes through the translation keys one by one: `pulse.videoTitles.liveNow` gives `liveNow`, and a
 * key with another prefix gives `never` and drops out. A title in the tables below without a
 * translation therefore fails the type check.
 */
type TitleName = TranslationKey extends infer Key
  ? Key extends `pulse.videoTitles.${infer Name}`
    ? Name
    : never
  : never;

/** `pulseInCity` replaces `pulse` when the city is known. */
type Titles = Record<VideoTitleContext['surface'], TitleName> & { pulseInCity?: TitleName };

const FAN_REACTIONS: Titles = { pulse: 'reactionsNearby', team: 'teamReactions', city: 'reactionsInCity' };
/**
 * Has no `pulse` or `team` title, so an entry that spreads it must add both to satisfy `Titles`.
 */
const TRENDING = { pulseInCity: 'trendingInCity', city: 'trendingInCity' } as const;

const MOMENT_TITLES = new Map<string, Titles>([
  ['trending_clips', { ...TRENDING, pulse: 'trendingNearYou', team: 'teamMatchClips' }],
  ['official_highlights', { pulse: 'highlightsNearYou', team: 'teamHighlights', city: 'highlightsNearby' }],
  ['goal_reactions', FAN_REACTIONS],
  ['fan_reactions_near_you', FAN_REACTIONS],
  ['live_fan_zone_clips', { pulse: 'freshClips', team: 'liveAroundTeam', city: 'watchPartyClips' }],
]);

/**
 * In `fan_highlights` the spread has to come first: the `city` after it replaces `reactionsInCity`
 * with `watchPartyClips`.
 */
const YOUTUBE_TITLES = new Map<string, Titles>([
  ['around_city', { ...TRENDING, pulse: 'matchdayClips', team: 'teamHighlights' }],
  ['live_from_youtube', { pulse: 'liveNow', team: 'liveAroundTeam', city: 'liveNow' }],
  ['fan_highlights', { ...FAN_REACTIONS, city: 'watchPartyClips' }],
  ['match_clips', { pulse: 'matchdayClips', team: 'teamMatchClips', city: 'reactionsInCity' }],
]);

export const shouldRenderVideoSection = (itemCount: number) => itemCount > 0;
export const shouldUseHorizontalVideoRail = (itemCount: number) => itemCount >= VIDEO_RAIL_MIN_SCROLL_ITEMS;

export function filterRenderableVideoMomentSections(sections: readonly VideoMomentSection[]) {
  return sections.filter(({ moments }) => shouldRenderVideoSection(moments.length));
}

export function filterRenderableYoutubeSections(sections: readonly YoutubeVideoSection[]) {
  return sections.filter(({ videos }) => shouldRenderVideoSection(videos.length));
}

/**
 * The fixed list sets the order, and a section whose id isn't in it is dropped, as is an empty
 * one. If two sections share an id, the map keeps the later one.
 */
export function orderPulseVideoSections(sections: readonly VideoMomentSection[]): VideoMomentSection[] {
  const byId = new Map(sections.map((section) => [section.id, section]));
  return filterRenderableVideoMomentSections(PULSE_SECTION_ORDER.flatMap((id) => byId.get(id) ?? []));
}

/**
 * Returns undefined for an unknown section, so that callers can fall back to its own title. For
 * `trending_clips` on the `pulse` surface, the city "Miami" gives `trendingInCity`, while a blank
 * city becomes an empty string and gives `trendingNearYou`.
 */
function resolveTitle(titles: Titles | undefined, { surface, cityLabel, teamLabel }: VideoTitleContext) {
  if (!titles) return undefined;

  const city = trimToEmpty(cityLabel);
  const name = (surface === 'pulse' && city && titles.pulseInCity) || titles[surface];
  return t(`pulse.videoTitles.${name}`, { city, team: trimToEmpty(teamLabel) });
}

export function resolveVideoMomentSectionTitle(sectionId: string, context: VideoTitleContext) {
  return resolveTitle(MOMENT_TITLES.get(sectionId), context);
}

export function resolveYoutubeVideoSectionTitle(sectionId: string, context: VideoTitleContext) {
  return resolveTitle(YOUTUBE_TITLES.get(sectionId), context);
}

export function applyVideoMomentSectionTitles(
  sections: readonly VideoMomentSection[],
  context: VideoTitleContext,
) {
  return sections.map((section) => ({
    ...section,
    title: resolveVideoMomentSectionTitle(section.id, context) ?? section.title,
  }));
}

export function applyYoutubeVideoSectionTitles(
  sections: readonly YoutubeVideoSection[],
  context: VideoTitleContext,
  takenTitles: readonly string[] = [],
) {
  return sections.map((section) => {
    const title = resolveYoutubeVideoSectionTitle(section.id, context);
    // A title already in `takenTitles` isn't used again; the section then keeps the title it came
    // with.
    return title && !takenTitles.includes(title) ? { ...section, title } : section;
  });
}

/** Merges sections with the same title, because they contain mostly the same clips. */
export function mergeSameTitledMomentSections(sections: readonly VideoMomentSection[]): VideoMomentSection[] {
  // The merged section keeps the id and other fields of the first one, and a moment found in both
  // appears once. This happens to `goal_reactions` and `fan_reactions_near_you`, which share
  // `FAN_REACTIONS`.
  return dedupeAndMergeByKey(
    sections,
    ({ title }) => title,
    (first) => first,
    (first, other) => ({ ...first, moments: uniqueBy([...first.moments, ...other.moments], ({ id }) => id) }),
  );
}

/**
 * Converts both sides to canonical codes before comparing them. If `teamCode` yields no code,
 * there is nothing to filter by and each moment matches.
 */
export function momentMatchesTeamCode({ teamHome, teamAway }: VideoMoment, teamCode: MaybeText): boolean {
  const wanted = canonicalTeamCodeOf(teamCode);
  return !wanted || [teamHome, teamAway].some((team) => canonicalTeamCodeOf(team) === wanted);
}

/**
 * A team takes precedence over a city. A code that matches no known team serves as its own label,
 * and null means that neither a team nor a city was given.
 */
export function resolveSceneTitleContext(
  cityLabel: MaybeText,
  teamCode: MaybeText,
): VideoTitleContext | null {
  const code = trimToNull(teamCode);
  if (code)
    return {
      surface: 'team',
      cityLabel,
      teamLabel: localizeTeamName(resolveWorldCupTeam(code)?.label ?? code),
    };
  return trimToNull(cityLabel) ? { surface: 'city', cityLabel } : null;
}
