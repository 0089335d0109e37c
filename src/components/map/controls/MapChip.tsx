/*
 * Puts a compact chip in a map overlay. Callers can't set compact, because the type leaves it out.
 */
import type { ComponentProps } from 'react';

import { OvChip } from '@design/buttons/OvChip';

import { MapOverlay } from '../overlays/MapOverlay';

export function MapChip(props: Omit<ComponentProps<typeof OvChip>, 'compact'>) {
  return (
    <MapOverlay>
      <OvChip compact {...props} />
    </MapOverlay>
  );
}
