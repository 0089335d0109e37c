/*
 * Decides which text a map pin shows: its venue label, its count badge and its overlay text. These
 * are pure checks on zoom, counts and strings.
 */
import { trimToEmpty } from '@/core/text/trim';
import { isPositiveEventCount } from '@/domain/events/trust/trustedCounts';

import { shouldShowVenuePinLabels } from '../mapLayers';

const EVERY_LABEL_MIN_ZOOM = 14;
const MAX_BADGE_COUNT = 99;
const ONLY_SEPARATORS = /^[-–—−·.•_|]+$/;

/** `density` is the number of scenes in the display group, or 0 for a single pin. */
export function shouldShowIndividualVenuePinLabel(
  zoom: number,
  { enabled, selected, density }: { enabled: boolean; selected: boolean; density: number },
): boolean {
  const standsAlone = density >= 0 && density <= 1;
  // Selection lifts only the zoom 14 threshold. A selected pin still needs labels enabled, no
  // crowding, and a zoom that `shouldShowVenuePinLabels` accepts.
  return (
    enabled && standsAlone && shouldShowVenuePinLabels(zoom) && (selected || zoom >= EVERY_LABEL_MIN_ZOOM)
  );
}

export function resolveMapPinCountBadge(counts: {
  clusterSceneCount?: number | null;
  groupVenueCount?: number | null;
  venueEventCount?: number | null;
}): string | null {
  // The first count above 1 wins, from the widest grouping to the single venue. A cluster count of
  // 1 with a group count of 3 gives "3", and 250 is shown as "99".
  const count = [counts.clusterSceneCount, counts.groupVenueCount, counts.venueEventCount].find(
    (value) => isPositiveEventCount(value) && value > 1,
  );
  return count ? String(Math.min(count, MAX_BADGE_COUNT)) : null;
}

export function isVisibleMapPinOverlayText(value: string | null | undefined): boolean {
  const text = trimToEmpty(value);
  // Both tests run on the trimmed text: "A" is too short and "--" has nothing but separators,
  // while "A-" passes.
  return text.length >= 2 && !ONLY_SEPARATORS.test(text);
}

export function shouldShowMapPinCountLegend(count: number): boolean {
  return count > 0;
}
