import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MapSheetDetailSection } from './MapSheetDetailSection';

/** Says how the place matches the member's own interests. */
export function MapPlaceFanPassportSection({ lines }: { lines: readonly string[] }) {
  const { t } = useAppTranslation();
  if (lines.length === 0) return null;
  return (
    <MapSheetDetailSection title={t('map.place.fanPassportTitle')}>
      {lines.map((line) => (
        <Text key={line} variant="body" color="v3Accent">
          {line}
        </Text>
      ))}
    </MapSheetDetailSection>
  );
}
