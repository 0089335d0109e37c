import { t } from '@i18n/i18n';

import { trimToNull } from '@/core/text/trim';
import { uniqueBy } from '@/core/values/lists';
import type { EventVisibility } from '@/domain/events/access/eventVisibility';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { type CapturedMediaPublishMode, isHighlightPublishMode } from '@/domain/media/mediaBuckets';

export type CapturedMediaSurface = {
  id:
    | 'scenes'
    | 'pulse'
    | 'city'
    | 'profile'
    | 'highlights'
    | 'live_now'
    | 'live_session'
    | 'place'
    | 'event'
    | 'team'
    | 'match';
  label: string;
};

function named(id: CapturedMediaSurface['id'], name: string | null | undefined): CapturedMediaSurface[] {
  const label = trimToNull(name);
  return label ? [{ id, label }] : [];
}

export function resolveCapturedMediaSurfaces(capture: {
  mode: CapturedMediaPublishMode;
  cityName?: string;
  liveSessionActive?: boolean;
  placeName?: string;
  eventTitle?: string;
  teamName?: string;
  matchLabel?: string;
}): CapturedMediaSurface[] {
  const { mode, liveSessionActive = false } = capture;
  const isLive = mode === 'live_clip' || liveSessionActive;
  return uniqueBy(
    [
      ...named('live_now', isLive ? t('create.success.surfaces.liveNow') : null),
      ...named('highlights', isHighlightPublishMode(mode) ? t('create.success.surfaces.highlights') : null),
      ...(mode === 'scene'
        ? named('scenes', t('create.success.surfaces.scenes'))
        : named('pulse', t('create.success.surfaces.pulse'))),
      ...named('city', localizeStoredCityName(capture.cityName ?? '', null)),
      ...named('profile', t('create.success.surfaces.profile')),
      ...named('live_session', liveSessionActive ? t('create.success.surfaces.liveSession') : null),
      ...named('place', capture.placeName),
      ...named('event', capture.eventTitle),
      ...named('team', capture.teamName),
      ...named('match', capture.matchLabel),
    ],
    ({ id }) => id,
  );
}

export function limitSurfaces(
  surfaces: CapturedMediaSurface[],
  visibility: EventVisibility | undefined,
): CapturedMediaSurface[] {
  if (visibility === undefined || visibility === 'public') return surfaces;
  const own = surfaces.filter(({ id }) => id === 'profile');
  return visibility === 'private' ? own : [...named('scenes', t('sceneFeed.filters.following')), ...own];
}

export function addHighlightsSurface(surfaces: readonly CapturedMediaSurface[]): CapturedMediaSurface[] {
  return [...surfaces, { id: 'pulse', label: t('create.success.surfaces.highlights') }];
}
