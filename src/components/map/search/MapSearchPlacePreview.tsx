import { ScrollView, StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { type SearchedPlace, useSearchedPlaceRequests } from '@/hooks/map/view/useSearchedPlaceRequests';

import { MapBottomPanel } from '../controls/MapBottomPanel';

export function MapSearchPlacePreview({ onDismiss, ...place }: SearchedPlace & { onDismiss: () => void }) {
  const { t } = useAppTranslation();
  const requests = useSearchedPlaceRequests(place, onDismiss);
  const { name, address, source } = place.target;

  return (
    <MapBottomPanel style={styles.panel} testID="map-search-preview">
      <View style={styles.header}>
        <View style={styles.titles}>
          <OvEyebrow>
            {t(source === 'candidate_place' ? 'map.search.inReview' : 'map.search.notListed')}
          </OvEyebrow>
          <Text role="heading" variant="sectionHeading" numberOfLines={2}>
            {name}
          </Text>
          {address ? (
            <Text variant="supporting" color="v3TextSecondary" numberOfLines={2}>
              {address}
            </Text>
          ) : null}
        </View>
        <IconButton
          icon="ellipsis-horizontal"
          variant="plain"
          accessibilityLabel={t('map.search.more')}
          onPress={requests.showMore}
        />
        <IconButton icon="close" variant="plain" accessibilityLabel={t('common.close')} onPress={onDismiss} />
      </View>
      <ScrollView alwaysBounceVertical={false} contentContainerStyle={styles.actions}>
        <OvActionButton
          label={t('sceneSearch.emptyActions.requestPlace')}
          busy={requests.busyWith === 'request'}
          onPress={() => void requests.requestPlace()}
        />
        <OvActionButton
          tone="secondary"
          label={t('map.placeSections.createScene')}
          busy={requests.busyWith === 'scene'}
          onPress={() => void requests.createScene()}
          testID="map-search-create-scene"
        />
        <OvActionButton
          tone="secondary"
          label={t('map.placeSections.requestEvent')}
          onPress={() => void requests.requestEvents()}
        />
      </ScrollView>
    </MapBottomPanel>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 8, maxHeight: '100%' },
  header: { flexDirection: 'row', alignItems: 'flex-start', marginRight: -10, marginBottom: 4 },
  titles: { flex: 1, gap: 2 },
  actions: { gap: 8 },
});
