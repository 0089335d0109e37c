/*
 * Gets the device's position for two purposes with different rules. An ordinary read never prompts
 * for permission, accepts a recent cached fix and explains a failure with a status. A check-in may
 * prompt, requests a new and more accurate fix, and returns null on any failure.
 */
import { withTimeout } from '@/core/async/timeout';
import { MINUTE_MS, SECOND_MS } from '@/core/time/durations';
import { type DeviceCoordinates, isOnEarth } from '@/domain/geography/location/coordinates';
import {
  areLocationServicesEnabled,
  readLastKnownFix,
  readLocationPermission,
  requestFix,
} from '@/platform/location/location';
import type { FixAccuracy, LocationFix } from '@/platform/location/locationTypes';

import { getForegroundPermissionStatus, requestForegroundLocationPermission } from './locationPermission';

export const LAST_KNOWN_POSITION_MAX_AGE_MS = 10 * MINUTE_MS;
export const CURRENT_POSITION_TIMEOUT_MS = 10 * SECOND_MS;

type LocationFailure = 'services_disabled' | 'unavailable' | 'transient_error';

/**
 * Coordinates and their time are present only with "success", so checking the status is enough to
 * narrow the type.
 */
export type DeviceLocationResult =
  | { status: 'success'; coordinates: DeviceCoordinates; observedAt: number }
  | { status: 'permission_denied' | LocationFailure; coordinates: null; observedAt?: undefined };

export function classifyLocationError(error: unknown): LocationFailure {
  const text = error instanceof Error ? `${error.name} ${error.message}` : String(error);
  // "Location services are disabled" matches here, and "Busy" matches neither pattern and becomes
  // a transient error. The s flag lets a match run across line breaks.
  if (/(service|location).*disabled/is.test(text)) return 'services_disabled';
  return /cannot obtain current location|location.*unavailable/is.test(text)
    ? 'unavailable'
    : 'transient_error';
}

/** A time in the future means that the clock is wrong, so it doesn't count as recent. */
export function isFreshFixTime(
  observedAt: number | null,
  now = Date.now(),
  maxAgeMs = LAST_KNOWN_POSITION_MAX_AGE_MS,
): boolean {
  // Both limits are inclusive: with the default age, a fix 600,000 ms old is fresh and one 600,001
  // ms old is not.
  return observedAt !== null && now >= observedAt && now - observedAt <= maxAgeMs;
}

function isUsableFix(fix: LocationFix | null): fix is LocationFix {
  return fix !== null && isOnEarth(fix.coords) && isFreshFixTime(fix.timestamp);
}

function toDeviceCoordinates({ coords }: LocationFix): DeviceCoordinates {
  return {
    latitude: coords.latitude,
    longitude: coords.longitude,
    accuracyMeters: coords.accuracy ?? undefined,
  };
}

function requestFixInTime(accuracy: FixAccuracy): Promise<LocationFix> {
  // The wording of the timeout message matters: classifyLocationError recognises it and returns
  // "unavailable". Other wording could turn a timeout into a transient error.
  return withTimeout(
    requestFix(accuracy),
    CURRENT_POSITION_TIMEOUT_MS,
    'LocationUnavailable: position timeout',
  );
}

export async function getCurrentDeviceLocation(): Promise<DeviceLocationResult> {
  if ((await getForegroundPermissionStatus()) !== 'granted')
    return { status: 'permission_denied', coordinates: null };
  // If the check itself fails, assume that the services are on and let the position request
  // decide.
  if (!(await areLocationServicesEnabled().catch(() => true)))
    return { status: 'services_disabled', coordinates: null };

  try {
    // A failed read of the cached fix counts as having none, so a new one is requested.
    const lastKnown = await readLastKnownFix().catch(() => null);
    const fix = isUsableFix(lastKnown) ? lastKnown : await requestFixInTime('balanced');
    // A newly requested fix goes through the same checks, so one with impossible coordinates or a
    // time in the future ends as "unavailable".
    if (!isUsableFix(fix)) return { status: 'unavailable', coordinates: null };
    return { status: 'success', coordinates: toDeviceCoordinates(fix), observedAt: fix.timestamp };
  } catch (error) {
    return { status: classifyLocationError(error), coordinates: null };
  }
}

export async function getCurrentDeviceCoordinates(): Promise<DeviceCoordinates | null> {
  return (await getCurrentDeviceLocation()).coordinates;
}

/** A check-in proves that the member is there, so a cached or approximate position isn't enough. */
export async function getCheckInDeviceCoordinates(): Promise<DeviceCoordinates | null> {
  // The prompt is requested only if permission hasn't been granted yet.
  const isAllowed =
    (await getForegroundPermissionStatus()) === 'granted' ||
    (await requestForegroundLocationPermission()) === 'granted';
  if (!isAllowed) return null;

  try {
    // Read after the prompt, because the member may have just granted approximate access only.
    if ((await readLocationPermission()).accuracy === 'approximate') return null;
    const fix = await requestFixInTime('high');
    return isOnEarth(fix.coords) ? toDeviceCoordinates(fix) : null;
  } catch {
    // A timeout and a platform error both end as null, so the caller can't tell them from a
    // refusal.
    return null;
  }
}
