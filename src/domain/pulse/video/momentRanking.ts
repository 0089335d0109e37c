/*
 * Decides whether a video moment belongs to a city and how well it suits a member's tastes. The
 * scoring works on a reduced moment, so a stored moment and a clip tile mapped back to that shape
 * go through the same rules. A score starts from the moment's own value, gains a scene boost and,
 * for sports content, a boost from one of two fan sources. Nearness is a separate yes-or-no test
 * and doesn't affect the score.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { containsAny, containsWholePhrase } from '@/core/text/words';
import { isPresent, sortByDescending } from '@/core/values/lists';
import type { CityReference } from '@/domain/geography/cityTypes';
import { textMatchesClubTeam } from '@/domain/ranking/taste/clubTeamMatching';
import { FAN_PASSPORT_EVENT_BOOST, scoreFanPassportInterestBoost } from '@/domain/ranking/taste/fanMatching';
import { scoreSceneInterestBoost } from '@/domain/ranking/taste/sceneMatching';
import { isSportsOrWorldCupContent, type SceneDiscoveryTarget } from '@/domain/ranking/taste/sceneTarget';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import { normalizeSearchText } from '@/domain/search/searchText';
import type { FanPassportRankingInput } from '@/domain/sports/preferences/resolveTeamPreferences';
import { getWorldCupCitySignals } from '@/domain/worldCup/tournament/citySignals';
import { resolveWorldCupScheduleMatch } from '@/domain/worldCup/tournament/matches';
import { resolveWorldCupTeam } from '@/domain/worldCup/tournament/teams';

import type { PulseClipVideo, PulseLiveClip } from '../clips/pulseLiveClip';
import { isYoutubeBackedVideoMoment, type VideoMoment } from './videoMoment';
import { VIEWS_PER_SCORE_POINT } from './videoTiles';

/** Only the fields that these rules read. `mapVideoTileToMoment` can restore them from a tile. */
type RankableMoment = Omit<
  VideoMoment,
  | 'id'
  | 'thumbnailUrl'
  | 'playbackUrl'
  | 'embedUrl'
  | 'sourceUrl'
  | 'youtubeVideoId'
  | 'canEmbed'
  | 'createdAt'
  | 'expiresAt'
>;

/**
 * The bare word "highlights" isn't enough: "match highlights" counts as official wording, "my
 * highlights" doesn't.
 */
const OFFICIAL_WORDING = /\b(fifa|official highlight|full match|(match|extended) highlights?)\b/i;
const NEW_YORK_SIGNALS = [
  'nyc',
  'new york',
  'new jersey',
  'metlife',
  'east rutherford',
  'hoboken',
  'newark',
  'brooklyn',
  'queens',
  'manhattan',
];
/**
 * Shorter signals are ignored. A city name such as "LA" is too likely to occur by chance, and an
 * empty signal names no city at all.
 */
const MIN_CITY_SIGNAL_LENGTH = 3;

export function mapVideoTileToMoment(clip: PulseLiveClip, video: PulseClipVideo): RankableMoment {
  // The first team id is taken as home and the second as away; with one id the away team is null,
  // and with none both are.
  const { isOfficial = false, teamIds: [teamHome = null, teamAway = null] = [] } = video;
  // Being live outranks both of these badges below, so an official live clip has the badge "live"
  // and is recognised as official by `isOfficial` alone.
  const recordedBadge = isOfficial ? 'official' : 'fan_clip';
  return {
    title: clip.title,
    sourceLabel: clip.sourceLabel,
    contextLabel: clip.neighborhood ?? clip.city,
    badge: clip.isLive ? 'live' : recordedBadge,
    cityKey: video.cityKey ?? null,
    matchId: video.matchId ?? null,
    eventId: clip.eventId ?? null,
    placeId: clip.venueId ?? null,
    teamHome,
    teamAway,
    isOfficial,
    isUserGenerated: !isOfficial,
    score: clip.viewCount / VIEWS_PER_SCORE_POINT,
    provider: 'youtube',
    sourceType: isOfficial ? 'official_youtube' : 'user_clip',
    pipelineSourceType: video.pipelineSourceType ?? null,
  };
}

/**
 * Signs of an official video outweigh those of a fan video: a user's upload titled "Full match"
 * isn't a fan moment.
 */
function isFanMoment(moment: RankableMoment): boolean {
  const isOfficialHighlight =
    moment.pipelineSourceType === 'official_highlight' ||
    (moment.isOfficial && !moment.isUserGenerated) ||
    OFFICIAL_WORDING.test(`${moment.title} ${moment.contextLabel ?? ''}`);
  return !isOfficialHighlight && (moment.isUserGenerated || moment.badge === 'fan_clip');
}

function mentionsCity(
  { title, contextLabel, sourceLabel }: RankableMoment,
  cityKey: string,
  cityName?: string | null,
): boolean {
  // Text and signals go through the same normalisation, without which differences in spelling such
  // as case could hide a match.
  const text = normalizeSearchText([title, contextLabel, sourceLabel].join(' '));
  return [
    cityKey,
    cityName,
    ...getWorldCupCitySignals(cityKey),
    ...(cityKey === 'nyc-new-jersey' ? NEW_YORK_SIGNALS : []),
  ]
    .map(normalizeSearchText)
    .some((signal) => signal.length >= MIN_CITY_SIGNAL_LENGTH && containsWholePhrase(text, signal));
}

/**
 * An official YouTube video may be stored under a city that it isn't about. So except for fan videos, a YouTube video
 * needs more than a matching city key: an event, a place, a match in the city or a text that names the city.
 */
export function isPulseNearbyVideoMoment(moment: RankableMoment, anchor: CityReference): boolean {
  // The check for an empty key comes first; otherwise a moment without a city could equal an
  // anchor without one and pass as nearby.
  const cityKey = trimToLowerCase(anchor.cityKey);
  if (!cityKey || trimToLowerCase(moment.cityKey) !== cityKey) return false;
  // One of these is enough. An official video stored under "miami" and titled "Best goals", with
  // no event, place or match, fails; with "Miami" in its context label it passes.
  return (
    !isYoutubeBackedVideoMoment(moment) ||
    Boolean(moment.eventId ?? moment.placeId) ||
    resolveWorldCupScheduleMatch(moment.matchId)?.hostCityKey === cityKey ||
    isFanMoment(moment) ||
    mentionsCity(moment, cityKey, anchor.cityName)
  );
}

export function filterPulseNearbyVideoMoments(
  moments: readonly VideoMoment[],
  anchor: CityReference,
): VideoMoment[] {
  return moments.filter((moment) => isPulseNearbyVideoMoment(moment, anchor));
}

/**
 * The context label serves as description, tag and venue name, since a moment has no separate
 * fields for them. An official video becomes a watch party even if it's also marked as fan made.
 */
function toDiscoveryTarget(moment: RankableMoment, isFanMade: boolean): SceneDiscoveryTarget {
  const { title, contextLabel, cityKey } = moment;
  const fanCategory = isFanMade ? 'fan_zone' : null;
  return {
    title,
    description: contextLabel,
    tags: [contextLabel, moment.sourceLabel, moment.teamHome, moment.teamAway].filter(isPresent),
    category:
      moment.isOfficial || moment.pipelineSourceType === 'official_highlight' ? 'watch_party' : fanCategory,
    cityKey,
    venueName: contextLabel,
  };
}

/**
 * The two targets differ for a user's video without the fan badge, such as a live one: scene
 * matching sees a fan zone, fan passport matching sees no category.
 */
const videoMomentToSceneDiscoveryTarget = (moment: RankableMoment) =>
  toDiscoveryTarget(moment, moment.badge === 'fan_clip' || moment.isUserGenerated);
const videoMomentToFanPassportDiscoveryTarget = (moment: RankableMoment) =>
  toDiscoveryTarget(moment, moment.badge === 'fan_clip');

function scoreFanPassportVideoMomentBoost(moment: RankableMoment, ranking: FanPassportRankingInput): number {
  const text = [moment.title, moment.contextLabel, moment.sourceLabel, moment.teamHome, moment.teamAway]
    .join(' ')
    .toLowerCase();
  // A code that resolves to no team matches nothing, even if its letters occur in the text.
  const namesNation = (code: string | null) => {
    const team = resolveWorldCupTeam(code);
    return team !== null && containsAny(text, [team.label.toLowerCase(), trimToLowerCase(code)]);
  };
  const namesClub = (code: string | null) =>
    code !== null && textMatchesClubTeam(text, trimToLowerCase(code));

  // The first match decides and boosts aren't added up. A video that names both the primary
  // national team and a followed club gets `primaryNational` alone.
  if (namesNation(ranking.primaryNationalTeamCode)) return FAN_PASSPORT_EVENT_BOOST.primaryNational;
  if (ranking.followedNationalTeamCodes.some(namesNation)) return FAN_PASSPORT_EVENT_BOOST.followedNational;
  if (namesClub(ranking.primaryClubTeamCode)) return FAN_PASSPORT_EVENT_BOOST.primaryClub;
  return ranking.followedClubTeamCodes.some(namesClub) ? FAN_PASSPORT_EVENT_BOOST.followedClub : 0;
}

function scorePulseVideoMomentForUser(moment: RankableMoment, weights: UserDiscoveryWeights): number {
  const { sceneInterest, fanPassportInterest, fanPassportRanking } = weights;
  const target = videoMomentToSceneDiscoveryTarget(moment);
  const score = moment.score + (sceneInterest ? scoreSceneInterestBoost(target, sceneInterest) : 0);
  // Content outside sports keeps its scene boost but gets nothing from the fan preferences.
  if (!isSportsOrWorldCupContent(target)) return score;
  // Interest data replaces the ranking by team codes; using both would reward the same preference
  // twice.
  if (fanPassportInterest)
    return (
      score +
      scoreFanPassportInterestBoost(videoMomentToFanPassportDiscoveryTarget(moment), fanPassportInterest)
    );
  return score + (fanPassportRanking ? scoreFanPassportVideoMomentBoost(moment, fanPassportRanking) : 0);
}

export function rankPulseVideoMomentsByPassport(
  moments: VideoMoment[],
  weights?: UserDiscoveryWeights,
): VideoMoment[] {
  // Without preferences the same array comes back in its existing order, not a copy, so changes to
  // the result would reach the caller's list.
  if (!weights?.hasPreferences) return moments;
  // Equal totals are decided by the moment's own score: 5 with no boost precedes 3 with a boost of
  // 2.
  return sortByDescending(
    moments,
    (moment) => scorePulseVideoMomentForUser(moment, weights),
    ({ score }) => score,
  );
}

/**
 * A clip without a video moment id scores 0, whatever its views, because there is no moment to
 * rebuild and compare with the preferences.
 */
export function scorePulseLiveClipForUser(clip: PulseLiveClip, weights: UserDiscoveryWeights): number {
  return clip.youtube?.videoMomentId
    ? scorePulseVideoMomentForUser(mapVideoTileToMoment(clip, clip.youtube), weights)
    : 0;
}
