import { View } from 'react-native';

import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { MapPin } from '@/domain/map/pins/mapPin';

import { MapSheetDetailSection } from './MapSheetDetailSection';

/** The other venues at the place's address, which share one pin with it. */
export function MapPlaceNeighborsSection({
  pin: { placeId, sameAddressMembers = [] },
  onPlacePress,
}: {
  pin: MapPin;
  onPlacePress: (placeId: string) => void;
}) {
  const { t } = useAppTranslation();
  const neighbors = sameAddressMembers.filter((member) => member.placeId !== placeId);
  if (neighbors.length === 0) return null;

  return (
    <MapSheetDetailSection title={t('map.place.sameAddress')}>
      <View>
        {neighbors.map((member) => (
          <ListRow
            key={member.placeId}
            title={member.venueName}
            subtitle={member.roleLabel}
            onPress={() => onPlacePress(member.placeId)}
          />
        ))}
      </View>
    </MapSheetDetailSection>
  );
}
