import { mapSettings } from '@config/map';
import { coerceAppLanguage } from '@i18n/languageTags';

import { buildMapPageHtml } from '@/domain/map/page/pageHtml';

import { DEFAULT_GLOBE_CAMERA } from '../globeCamera';
import { resolveGlobeDayNightPhase } from '../localEvening';
import { GLOBE_PAGE_SOURCE } from './globePage.generated';

/** The page starts without markers and receives them as updates, so that new data never reloads it. */
export function buildMapboxGlobeHtml({ locale }: { locale: string }): string {
  return buildMapPageHtml(GLOBE_PAGE_SOURCE, {
    styleUrl: mapSettings.globeStyleUrl,
    language: coerceAppLanguage(locale),
    camera: DEFAULT_GLOBE_CAMERA,
    phase: resolveGlobeDayNightPhase(),
  });
}
