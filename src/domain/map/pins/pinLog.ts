/*
 * Writes the map's diagnostic lines to the console. Pin positions, refusals and pipeline counts
 * appear only while `mapDebug` is on; render errors are printed regardless of it. Single pins go
 * through one key=value formatter, while the pipeline summary and render errors are written as
 * JSON.
 */
import { mapSettings } from '@config/map';

import { scrubTelemetryPayload } from '@/core/telemetry/scrub';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterMainFeedEvents, isPastEvent } from '@/domain/events/time/eventTimeStatus';

const EMPTY_SAMPLE_SIZE = 5;

type PinLogTag =
  | 'MAP_PIN_COORDS'
  | 'MAP_PIN_REJECTED_WATER_OR_OUT_OF_BOUNDS'
  | 'MAP_PIN_REJECTED_SYNTHETIC_LINE';

/**
 * Values are written unquoted with spaces between pairs, so a caller has to quote free text itself
 * if it should stay one field.
 */
function logPinLine(tag: PinLogTag, fields: Record<string, string | number | boolean>): void {
  if (!mapSettings.mapDebug) return;
  const pairs = Object.entries(fields).map(([key, value]) => `${key}=${value}`);
  console.warn(`[${tag}] ${pairs.join(' ')}`);
}

export function logMapPinCoords(pin: {
  id: string;
  type: 'event' | 'watch_spot';
  title: string;
  latitude: number;
  longitude: number;
  source: string;
  city?: string | null;
  usedFallback: boolean;
}): void {
  // The coordinates are renamed so that these lines use the same `lat` and `lng` keys as the
  // refusal lines. The title goes through `JSON.stringify` to keep its spaces and quotes inside
  // one value.
  const { id, type, title, latitude: lat, longitude: lng, source, city, usedFallback } = pin;
  logPinLine('MAP_PIN_COORDS', {
    id,
    type,
    title: JSON.stringify(title),
    lat,
    lng,
    source,
    city: city ?? '',
    usedFallback,
  });
}

export function logMapPinRejectedWaterOrOutOfBounds(pin: {
  pinId: string;
  cityKey?: string | null;
  lat: number;
  lng: number;
  reason: string;
}): void {
  const { pinId, cityKey, lat, lng, reason } = pin;
  logPinLine('MAP_PIN_REJECTED_WATER_OR_OUT_OF_BOUNDS', {
    pinId,
    cityKey: cityKey || 'none',
    lat,
    lng,
    reason,
  });
}

export function logMapPinOnSyntheticLine(
  pin: { id: string; lat: number; lng: number },
  groupSize: number,
): void {
  logPinLine('MAP_PIN_REJECTED_SYNTHETIC_LINE', { id: pin.id, lat: pin.lat, lng: pin.lng, groupSize });
}

export function logMapEventPinPipeline(run: {
  rawEvents: number;
  events: readonly DiscoveryEvent[];
  finalEventPins: number;
  activeCategory: string;
  now: Date;
}): void {
  // Returning here also skips the counting below, which goes through the whole event list several
  // times.
  if (!mapSettings.mapDebug) return;
  const { rawEvents, events, finalEventPins, activeCategory, now } = run;
  // The upcoming and past counts use the same `now`, so they describe one moment.
  const counts = {
    rawEvents,
    filteredEvents: events.length,
    withStartsAt: events.filter(({ startTime }) => startTime.trim()).length,
    upcomingEvents: filterMainFeedEvents(events, now).length,
    pastEvents: events.filter((event) => isPastEvent(event, now)).length,
    finalEventPins,
    activeCategory,
  };
  console.warn(`[map-event-pins] ${JSON.stringify(counts)}`);
  // Events went in but no pin came out, so a sample of the input is logged to help find the cause.
  // An empty input isn't reported this way.
  if (events.length > 0 && finalEventPins === 0) logMapEventPinsEmpty(events);
}

function logMapEventPinsEmpty(events: readonly DiscoveryEvent[]): void {
  // The array passed to `JSON.stringify` is an allowlist of keys. Venue details and other fields
  // stay out of the log, and a new field has to be listed here to appear.
  const sample = JSON.stringify(events.slice(0, EMPTY_SAMPLE_SIZE), [
    'id',
    'title',
    'startTime',
    'endTime',
    'category',
    'source',
  ]);
  console.warn(`[map-event-pins-empty] {"sample":${sample}}`);
}

export function logMapRenderError(error: { message: string; stack?: string | null }): void {
  // The message and stack pass through the telemetry scrubber before they are printed. The stack
  // is sent under the key `stack_trace` and renamed on the way back.
  const { message, stack_trace: stack } = scrubTelemetryPayload({
    message: error.message,
    stack_trace: error.stack,
  });
  console.warn(`[MAP_RENDER_ERROR] ${JSON.stringify({ message, stack })}`);
}
