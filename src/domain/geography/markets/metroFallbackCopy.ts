import { t } from '@i18n/i18n';

import type { CityReference } from '../cityTypes';
import { isInsideMetro, resolveLocalArea, resolveMetroDisplayName } from './localAreas';

export function buildMetroFallbackEmptyCopy(input: {
  localDisplayName: string;
  metroKey?: string | null;
  metroDisplayName?: string | null;
}): { title: string; body: string } {
  const area = input.localDisplayName.trim() || t('location.metroFallback.thisArea');
  const metro =
    input.metroDisplayName?.trim() ||
    (input.metroKey?.trim() ? resolveMetroDisplayName(input.metroKey) : t('location.metroFallback.yourArea'));
  return {
    title: t('location.metroFallback.title', { area }),
    body: t('location.metroFallback.body', { metro }),
  };
}

export function resolveMetroFallbackBannerCopy(city: CityReference): string | null {
  const area = resolveLocalArea(city);
  if (!isInsideMetro(area)) return null;
  return buildMetroFallbackEmptyCopy({ localDisplayName: area.displayName, metroKey: area.metroKey }).body;
}
