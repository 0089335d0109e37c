/*
 * Sorts video moments into titled rails for display. Moments that may not be shown are removed
 * first, and the rest are ordered by score; each active rail then takes its best matches up to its
 * own limit. Rails choose independently, so one moment can appear in several. The order of the
 * table is the order of the sections.
 */
import { featureFlags } from '@config/featureFlags';
import { VIDEO_MOMENT_COPY } from '@i18n/copy/video';

import {
  areYoutubeContentSurfacesEnabled,
  isRestrictedTournamentBrandingAllowed,
} from '@/domain/sports/reviewSafe/gates';

import { isYoutubeBackedVideoMoment, type VideoMoment } from './videoMoment';

export type VideoMomentSection = { id: string; title: string; subtitle?: string; moments: VideoMoment[] };

type CopyKey = keyof typeof VIDEO_MOMENT_COPY.sections;
/**
 * `title` and `subtitle` are keys that are looked up when the sections are built. `isOn` is a
 * function so that the gates are read on each build, not once at import; a rail without it is on.
 */
type Rail = {
  id: string;
  title: CopyKey;
  subtitle?: CopyKey;
  limit: number;
  isOn?: () => boolean;
  accepts: (moment: VideoMoment) => boolean;
};

const isUnofficialVideo = (moment: VideoMoment) => isYoutubeBackedVideoMoment(moment) && !moment.isOfficial;

const RAILS: Rail[] = [
  {
    id: 'official_highlights',
    title: 'officialHighlights',
    subtitle: 'officialHighlightsSubtitle',
    limit: 8,
    isOn: () =>
      areYoutubeContentSurfacesEnabled() &&
      isRestrictedTournamentBrandingAllowed() &&
      featureFlags.enableYoutubeHighlights,
    // A moment without a pipeline type qualifies by `isOfficial` alone. If a type is set, it has
    // to agree.
    accepts: ({ isOfficial, pipelineSourceType }) =>
      isOfficial && (!pipelineSourceType || pipelineSourceType === 'official_highlight'),
  },
  {
    id: 'fan_reactions_near_you',
    title: 'fanReactionsNearYou',
    limit: 8,
    accepts: ({ isUserGenerated, badge }) => isUserGenerated || badge === 'fan_clip',
  },
  {
    id: 'goal_reactions',
    title: 'goalReactions',
    limit: 6,
    // The pattern has no word boundaries, so "Goalkeeper" matches as well.
    accepts: (moment) =>
      !isUnofficialVideo(moment) && /goal|reaction/i.test(`${moment.title} ${moment.contextLabel ?? ''}`),
  },
  {
    id: 'live_fan_zone_clips',
    title: 'liveFanZoneClips',
    limit: 6,
    accepts: ({ badge }) => badge === 'live',
  },
  {
    id: 'trending_clips',
    title: 'trendingClips',
    limit: 10,
    isOn: () => areYoutubeContentSurfacesEnabled() && featureFlags.enableYoutubeTrendingClips,
    // A pipeline type settles the matter by itself. An official video typed `trending_clip`
    // therefore lands here and not among the official highlights.
    accepts: (moment) =>
      moment.pipelineSourceType ? moment.pipelineSourceType === 'trending_clip' : isUnofficialVideo(moment),
  },
];

export function filterAllowedVideoMoments(moments: readonly VideoMoment[]): VideoMoment[] {
  const allowsYoutube = areYoutubeContentSurfacesEnabled();
  return moments.filter((moment) => allowsYoutube || !isYoutubeBackedVideoMoment(moment));
}

export function buildVideoMomentSections(moments: readonly VideoMoment[]): VideoMomentSection[] {
  // Sorting in place is harmless to the caller, because the filter has returned a new array. Equal
  // scores fall back to the id in descending order, so the result doesn't depend on the input
  // order.
  const pool = filterAllowedVideoMoments(moments).sort(
    (a, b) => b.score - a.score || b.id.localeCompare(a.id),
  );
  const copy = VIDEO_MOMENT_COPY.sections;
  // Moments are cut per rail before empty rails are dropped, so a heading without videos never
  // appears.
  return RAILS.filter(({ isOn }) => isOn?.() ?? true)
    .map(({ id, title, subtitle, limit, accepts }) => ({
      id,
      title: copy[title],
      subtitle: subtitle && copy[subtitle],
      moments: pool.filter(accepts).slice(0, limit),
    }))
    .filter((section) => section.moments.length > 0);
}
