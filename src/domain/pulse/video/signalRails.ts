/*
 * Sorts YouTube signals into four rails for the screen. The signals are ordered once by score, and
 * each rail then filters and cuts that same order, so one video may appear in several rails.
 * Feature flags can empty the live list or the clip list, and rails left without videos are
 * removed at the end.
 */
import { featureFlags } from '@config/featureFlags';
import { YOUTUBE_VIDEO_SIGNAL_COPY } from '@i18n/copy/video';
import { t } from '@i18n/i18n';

import { trimToNull } from '@/core/text/trim';
import { areYoutubeContentSurfacesEnabled } from '@/domain/sports/reviewSafe/gates';

import { isOnAir, type YoutubeVideoSignal } from './videoSignal';

export type YoutubeVideoSection = {
  id: string;
  title: string;
  subtitle?: string;
  videos: YoutubeVideoSignal[];
};

const RAIL_SIZE = 8;
const CITY_RAIL_SIZE = 10;

const isAboutFans = ({ title, contextLabel }: YoutubeVideoSignal) =>
  /fan|watch party|gathering/i.test(`${title} ${contextLabel ?? ''}`);
/**
 * Either link is enough; only a signal with neither a team nor an event is left out.
 */
const isAboutMatch = ({ teamKey, eventId }: YoutubeVideoSignal) => (teamKey ?? eventId) !== null;

export function buildYoutubeVideoSections(
  signals: readonly YoutubeVideoSignal[],
  cityName?: string | null,
): YoutubeVideoSection[] {
  if (!areYoutubeContentSurfacesEnabled()) return [];
  // Copies the list first because `sort` changes it in place. Equal scores are ordered by id, so
  // the result doesn't depend on the input order.
  const pool = [...signals].sort((a, b) => b.relevanceScore - a.relevanceScore || b.id.localeCompare(a.id));
  // Includes upcoming broadcasts, because `isOnAir` accepts both statuses.
  const live = featureFlags.enableYoutubeLive ? pool.filter(isOnAir) : [];
  const clips = featureFlags.enableYoutubeTrendingClips ? pool : [];
  const copy = YOUTUBE_VIDEO_SIGNAL_COPY.sections;
  const city = trimToNull(cityName);
  // Each filter runs before its cut, so a rail gets up to eight matching videos, not just the
  // matches among the first eight.
  return [
    {
      id: 'live_from_youtube',
      title: copy.liveFromYoutube,
      subtitle: copy.liveFromYoutubeSubtitle,
      videos: live.slice(0, RAIL_SIZE),
    },
    {
      id: 'fan_highlights',
      title: copy.fanHighlights,
      videos: clips.filter(isAboutFans).slice(0, RAIL_SIZE),
    },
    { id: 'match_clips', title: copy.matchClips, videos: clips.filter(isAboutMatch).slice(0, RAIL_SIZE) },
    {
      id: 'around_city',
      title: city ? t('pulse.videoRails.aroundCity', { city }) : t('pulse.videoRails.aroundCityFallback'),
      videos: clips.slice(0, CITY_RAIL_SIZE),
    },
  ].filter(({ videos }) => videos.length > 0);
}
