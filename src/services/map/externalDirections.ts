import { externalServiceHosts } from '@config/links';

import type { LatLng } from '@/core/geo/distance';
import { isValidLatLng } from '@/core/geo/position';
import { openSafeExternalUrl } from '@/services/share/externalLinks';

export function canOpenMapDirections(target: LatLng | null | undefined): target is LatLng {
  return target != null && isValidLatLng(target.lat, target.lng);
}

export async function openExternalMapDirections(
  target: LatLng,
  { onOpenFailed }: { onOpenFailed?: () => void } = {},
): Promise<void> {
  if (!canOpenMapDirections(target)) return;
  const url = `${externalServiceHosts.maps}/maps/dir/?api=1&destination=${target.lat},${target.lng}`;
  if (!(await openSafeExternalUrl(url))) onOpenFailed?.();
}
