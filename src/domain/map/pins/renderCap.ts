/*
 * Limits how many pins are drawn, by zoom, view and score. Lists within the limit pass through
 * untouched. Longer ones are narrowed to the view, ranked and cut, with preserved pins placed
 * first.
 */
import { uniqueBy } from '@/core/values/lists';
import { isFiniteNumber } from '@/core/values/read';
import {
  MAP_INITIAL_RENDER_PIN_LIMIT,
  MAP_VIEWPORT_EXPANDED_PIN_LIMIT,
} from '@/domain/discovery/discoveryLimits';

import { filterPinsInBounds, type MapBounds } from '../mapGeometry';
import type { MapPin } from './mapPin';
import { scoreMapPinForRender } from './renderScores';

export interface RenderCapOptions {
  mapBounds?: MapBounds | null;
  mapZoom?: number | null;
  cityKey?: string | null;
  /** Pins that are drawn even beyond the limit if they are in view. */
  preservePinIds?: Iterable<string> | null;
}

export function resolveRenderPinLimit(zoom?: number | null): number {
  // An unknown zoom gets the smaller, initial limit. Zooms from 12.5 up to 14 get the midpoint of
  // the two limits.
  if (!isFiniteNumber(zoom) || zoom < 12.5) return MAP_INITIAL_RENDER_PIN_LIMIT;
  if (zoom >= 14) return MAP_VIEWPORT_EXPANDED_PIN_LIMIT;
  return Math.round((MAP_INITIAL_RENDER_PIN_LIMIT + MAP_VIEWPORT_EXPANDED_PIN_LIMIT) / 2);
}

export function capMapPinsForRender({
  pins,
  mapBounds,
  mapZoom,
  cityKey,
  preservePinIds,
}: RenderCapOptions & { pins: MapPin[] }): MapPin[] {
  const limit = resolveRenderPinLimit(mapZoom);
  // No filtering happens on this path, so pins out of view or with a negative score are kept.
  if (pins.length <= limit) return pins;

  const inView = filterPinsInBounds(pins, mapBounds);
  // If nothing is in view, all pins compete, so the map doesn't end up empty.
  const ranked = (inView.length > 0 ? inView : pins)
    .map((pin) => ({ pin, score: scoreMapPinForRender(pin, cityKey) }))
    .sort((a, b) => b.score - a.score);
  const candidates = uniqueBy(ranked, ({ pin }) => pin.id);

  const preservedIds = new Set(preservePinIds);
  const preserved = candidates.filter(({ pin }) => preservedIds.has(pin.id));
  // Negative scores mark junk and are dropped even when there is room. Preserved pins are exempt.
  const best = candidates.filter(({ pin, score }) => score >= 0 && !preservedIds.has(pin.id));
  // Preserved pins use up the limit first and can raise it. With a limit of 50, 10 preserved pins
  // leave room for 40 others, while 60 preserved pins are all drawn and nothing else is.
  return [...preserved, ...best].slice(0, Math.max(limit, preserved.length)).map(({ pin }) => pin);
}
