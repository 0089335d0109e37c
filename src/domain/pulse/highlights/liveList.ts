/*
 * Narrows a list of clips to one of four filters and supplies the translated labels and empty
 * texts for them. The 'new' filter rejects what 'live' accepts, so a clip is in at most one of the
 * two, while 'nearby' can overlap with both. Filtering keeps the order of the input.
 */
import { t } from '@i18n/i18n';

import { trimToNull } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';

import type { PulseLiveClip } from '../clips/pulseLiveClip';
import { claimsToBeLive } from '../selection/goLive';
import { isFreshPulseClip } from '../selection/railClips';
import { isPulseActiveLiveClip, isPulseNearbyListClip, type ListAnchor } from './clipTests';

const PULSE_LIVE_LIST_FILTERS = ['all', 'live', 'new', 'nearby'] as const;
const PULSE_NEW_HIGHLIGHT_WINDOW_MS = 2 * DAY_MS;

export type PulseLiveListFilterId = (typeof PULSE_LIVE_LIST_FILTERS)[number];

export function getPulseLiveListFilters() {
  return PULSE_LIVE_LIST_FILTERS.map((id) => ({ id, label: t(`pulse.clipLists.filters.${id}`) }));
}

/**
 * A clip without a session may count as live by its own claim. With a session id that claim isn't
 * enough, and the broadcast test decides.
 */
function isPulseLiveNowListClip(clip: PulseLiveClip, nowMs: number): boolean {
  return isPulseActiveLiveClip(clip, nowMs) || (!trimToNull(clip.liveSessionId) && claimsToBeLive(clip));
}

function isPulseNewListClip(clip: PulseLiveClip, nowMs: number): boolean {
  return !isPulseLiveNowListClip(clip, nowMs) && isFreshPulseClip(clip, nowMs, PULSE_NEW_HIGHLIGHT_WINDOW_MS);
}

/**
 * `nowMs` is read once per call, so all clips are judged at the same instant and none can change
 * sides between two tests.
 */
export function filterPulseLiveListClips(
  clips: readonly PulseLiveClip[],
  filter: PulseLiveListFilterId,
  anchor: ListAnchor,
  nowMs = currentTime(),
): PulseLiveClip[] {
  return clips.filter((clip) => {
    if (filter === 'live') return isPulseLiveNowListClip(clip, nowMs);
    if (filter === 'new') return isPulseNewListClip(clip, nowMs);
    return filter === 'all' || isPulseNearbyListClip(clip, anchor);
  });
}

export function resolvePulseLiveListEmptyState(filter: PulseLiveListFilterId) {
  return {
    title: t(`pulse.clipLists.empty.${filter}.title`),
    body: t(`pulse.clipLists.empty.${filter}.body`),
  };
}
