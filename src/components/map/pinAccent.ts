import { Colors } from '@design/tokens/colors';

import { type MapPinSignal, resolveLeadingPinSignal } from '@/domain/map/lenses/pinSignals';
import type { MapPin } from '@/domain/map/pins/mapPin';

export const MAP_COMMUNITY_PIN_ACCENT = '#06B6D4';

const SIGNAL_TOKENS = {
  live: 'neonRed',
  friends: 'v3Accent',
  trending: 'neonOrange',
  gathering: 'neonGreen',
  chill: 'brandMintMuted',
} as const satisfies Partial<Record<MapPinSignal, keyof typeof Colors>>;

type AccentColors = Record<(typeof SIGNAL_TOKENS)[keyof typeof SIGNAL_TOKENS], string>;

/** Pass the theme's colours, so that the result matches the colour scheme and the city edition. */
export function resolveMapPinSocialAccentHex(pin: MapPin, colors: AccentColors = Colors): string {
  const signal = resolveLeadingPinSignal(pin);
  if (signal === null) return pin.pinAccentHex;
  return signal === 'community' ? MAP_COMMUNITY_PIN_ACCENT : colors[SIGNAL_TOKENS[signal]];
}
