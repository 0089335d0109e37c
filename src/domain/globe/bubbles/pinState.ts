/*
 * Grades a market by its counts and writes the label that goes with the grade. The state has to be
 * worked out first, because the label formatter takes it as input and chooses between live, going,
 * growing and plain wording.
 */
import { t } from '@i18n/i18n';

import { joinLine } from '@/domain/events/labels/displayText';
import { isGlobeLaunchEligibleMarket } from '@/domain/geography/discoveryCities';

import { countActivity } from '../clusters/clusterActivity';
import { formatCitiesLabel, formatCompactCount, formatEventsLabel } from './countLabels';

/** How developed a market is. An "ambassador" market has no activity and is shown as coming soon. */
export type GlobePinState = 'live' | 'growing' | 'early' | 'ambassador' | 'empty';

export const LIVE_MARKET_EVENTS = 1500;
const GROWING_MARKET_EVENTS = 200;

const GOING_LINE_FROM = 40;

export function resolveGlobePinState(place: {
  eventCount: number;
  spotCount?: number;
  launchEligible?: boolean;
  isAmbassador?: boolean;
}): GlobePinState {
  const { eventCount, launchEligible = true } = place;
  // The highest grade is tested first: 1500 events are "live" and 200 are "growing". A market that
  // isn't eligible skips both tests and can reach "early" at most.
  if (launchEligible && eventCount >= LIVE_MARKET_EVENTS) return 'live';
  if (launchEligible && eventCount >= GROWING_MARKET_EVENTS) return 'growing';
  if (countActivity(place) >= 1) return 'early';
  // Being an ambassador matters only if there is no activity.
  return place.isAmbassador ? 'ambassador' : 'empty';
}

/**
 * A market that hasn't launched is never "growing" or "live", whatever its counts. Without a key, only the counts
 * decide.
 */
export function resolveCityPinState(city: {
  cityKey?: string;
  eventCount: number;
  spotCount?: number;
}): GlobePinState {
  return resolveGlobePinState({ ...city, launchEligible: isGlobeLaunchEligibleMarket(city.cityKey) });
}

/**
 * Null means that the state has no wording of its own, as for "early" and "empty".
 */
export function globePinStateLabel(state: GlobePinState): string | null {
  if (state === 'ambassador') return t('rollout.comingSoonMarket');
  if (state === 'growing') return t('map.citySheet.growing');
  return state === 'live' ? t('mapFilters.live') : null;
}

export function formatGlobeCountLabel(place: {
  pinState: GlobePinState;
  eventCount: number;
  countLabel: string;
  cityCount?: number;
  liveCount?: number;
  rsvpCount?: number;
}): string {
  const { pinState, eventCount, countLabel, liveCount = 0, rsvpCount = 0 } = place;
  const cities = formatCitiesLabel(place.cityCount);
  const events = formatEventsLabel(eventCount);

  if (pinState === 'ambassador') return t('rollout.comingSoonMarket');
  // Without events the number of cities is preferred, and the caller's label is the fallback.
  if (eventCount <= 0) return cities || countLabel;
  // Live events come before members going: 12 events with 3 live and 40 going show "3 live · 12
  // events".
  if (liveCount > 0) return `${formatCompactCount(liveCount)} live · ${events}`;
  if (rsvpCount >= GOING_LINE_FROM) return `${formatCompactCount(rsvpCount)} going · ${events}`;
  if (pinState === 'growing') return joinLine(globePinStateLabel(pinState), events);
  // A "live" market keeps the caller's label even if it is blank; other states then try the
  // cities.
  return pinState === 'live' || countLabel.trim() ? countLabel : cities || countLabel;
}
