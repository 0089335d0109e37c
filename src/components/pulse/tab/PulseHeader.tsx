import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import crowdPicture from '@assets/images/welcome-crowd-background.jpg';
import { IconButton } from '@design/buttons/IconButton';
import { OvV6EditorialHero } from '@design/surfaces/OvV6EditorialHero';
import { Text } from '@design/text/Text';
import { useCityEdition } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { TravelTripDetailSheet } from '@/components/travel/TravelTripDetailSheet';
import { shortCityLabel } from '@/domain/geography/geographyLabels';
import { cityEditionPhoto } from '@/domain/imagery/sources/editionPhotos';
import { resolvePulsePhysicallyNearDestination } from '@/domain/pulse/screen/travelCues';
import { computePulseLiveNearbyCount } from '@/domain/pulse/selection/highlightCandidates';
import { useSceneCreateShortcut } from '@/hooks/create/useSceneCreateShortcut';
import { toProximityInput } from '@/hooks/discovery/proximityInput';
import type { PulseTab } from '@/hooks/pulse/screen/usePulseTab';
import type { PulseTabActions } from '@/hooks/pulse/screen/usePulseTabActions';

/** Four buttons of this size leave room for the title on the smallest phones. */
const BUTTON_SIZE = 40;

export function PulseHeader({
  tab: { feed, content },
  actions,
}: {
  tab: PulseTab;
  actions: PulseTabActions;
}) {
  const { t } = useAppTranslation();
  const edition = useCityEdition();
  const { onCreateScenePress } = useSceneCreateShortcut('pulse');
  const [isTripOpen, setTripOpen] = useState(false);
  const { anchor, selectedTab, sections } = feed;
  const { travelModeEnabled } = feed.tabContext;
  const city = shortCityLabel(anchor.cityLabel);

  // In travel mode, say "near you" only if the member has already arrived.
  const isThere = resolvePulsePhysicallyNearDestination({ travelModeEnabled, ...toProximityInput(anchor) });
  const count = computePulseLiveNearbyCount(sections.now);
  const countKey = isThere ? 'pulse.header.liveNearbyCount' : 'pulse.header.liveInCityCount';

  return (
    <View style={styles.header}>
      <View style={styles.bar}>
        <Text role="heading" variant="screenTitle" style={styles.title}>
          {t('pulse.title')}
        </Text>
        {travelModeEnabled && (
          <IconButton
            size={BUTTON_SIZE}
            icon="airplane-outline"
            accessibilityLabel={t('pulse.header.trip', { city })}
            onPress={() => setTripOpen(true)}
          />
        )}
        <IconButton
          size={BUTTON_SIZE}
          icon="camera-outline"
          accessibilityLabel={t('create.actions.story_clip.title')}
          onPress={onCreateScenePress}
          testID="pulse-create-scene"
        />
        <IconButton
          size={BUTTON_SIZE}
          icon="play-circle-outline"
          accessibilityLabel={t('pulse.lists.highlights')}
          onPress={() => actions.openList('highlights')}
        />
        <IconButton
          size={BUTTON_SIZE}
          icon="search-outline"
          accessibilityLabel={t('common.search')}
          onPress={actions.search}
        />
      </View>
      <OvV6EditorialHero
        eyebrow={city.toUpperCase()}
        title={
          selectedTab === 'nearby' && !isThere
            ? t('pulse.tabs.travel.subtitle', { city })
            : content.viewModel.title
        }
        // A space keeps the line's height, so that the filters below don't move when the count appears.
        subtitle={count > 0 ? t(countKey, { count, city }) : ' '}
        source={cityEditionPhoto(edition, 'pulse', crowdPicture)}
        compact
        minHeight={80}
        testID="pulse-hero"
      />
      <TravelTripDetailSheet visible={isTripOpen} onClose={() => setTripOpen(false)} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 12 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
});
