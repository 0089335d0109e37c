import { memo } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import cityPicture from '@assets/entry/city.jpg';
import rooftopPicture from '@assets/entry/rooftop.jpg';
import palmsPicture from '@assets/travel/trip.jpg';
import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { OvV6EditorialHero } from '@design/surfaces/OvV6EditorialHero';
import { Text } from '@design/text/Text';
import { useCityEdition, useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { shortCityLabel } from '@/domain/geography/geographyLabels';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';
import { useActiveCulturalProgramme } from '@/hooks/home/useActiveCulturalProgramme';

import { QuickLenses } from './QuickLenses';

interface DiscoveryIntroProps {
  anchor: DiscoveryAnchor;
  onWelcomeLayout: (event: LayoutChangeEvent) => void;
}

export const DiscoveryIntro = memo(function DiscoveryIntro({ anchor, onWelcomeLayout }: DiscoveryIntroProps) {
  const { searchQuery } = useHomeFilter();
  return (
    <View style={sheet.intro} testID="home-v41-discovery-intro">
      {/* During a search, hide the welcome, to leave more room for the results. */}
      {!searchQuery.trim() && (
        <View onLayout={onWelcomeLayout} style={sheet.welcome}>
          <DiscoveryHero anchor={anchor} />
          <SearchSurface />
        </View>
      )}
      <QuickLenses anchor={anchor} />
    </View>
  );
});

function DiscoveryHero({ anchor }: { anchor: DiscoveryAnchor }) {
  const { t } = useAppTranslation();
  const isMiami = useCityEdition() === 'miami';
  const programme = useActiveCulturalProgramme(anchor.dateWindow ?? undefined);
  const isTravelling = anchor.travelModeDiscoveryActive;

  const everyday = isMiami
    ? {
        title: t('cityEdition.miami.discoverTitle'),
        subtitle: t('cityEdition.miami.discoverSubtitle'),
        source: palmsPicture,
      }
    : {
        title: t('home.v6Discover.title'),
        subtitle: t('home.v6Discover.subtitle'),
        source: isTravelling ? cityPicture : rooftopPicture,
      };

  return (
    <View testID="home-discover-v3-heading">
      <OvV6EditorialHero
        {...everyday}
        {...(isTravelling && {
          subtitle: t('travelMode.home.discoveringPrefix', { city: shortCityLabel(anchor.cityLabel) }),
        })}
        {...(programme && {
          title: t('cityEdition.miami.artWeekTitle'),
          subtitle: t('cityEdition.miami.artWeekSubtitle'),
        })}
        eyebrow={t('home.v6Discover.eyebrow')}
        contentPlacement={isTravelling ? 'top' : 'bottom'}
        minHeight={isTravelling ? 140 : 88}
        compact
        testID="home-v6-discover-hero"
        photoTestID="home-v6-discover-photo"
        headingTestID="home-v6-discover-heading"
      />
    </View>
  );
}

function SearchSurface() {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { setShowSearch } = useHomeFilter();
  const line = t('home.searchPlaceholder');
  const note = t('home.v6Discover.searchSourceNote');

  return (
    <Touchable
      accessibilityLabel={line}
      accessibilityHint={note}
      pressedOpacity={0.8}
      onPress={() => setShowSearch(true)}
      style={styles.search}
      testID="home-v6-scene-search"
    >
      <Icon name="search" size={20} color="v3Accent" />
      <View style={styles.searchTexts}>
        <Text variant="navigation" numberOfLines={1} maxFontSizeMultiplier={1.2}>
          {line}
        </Text>
        <Text variant="metadata" color="v3TextMuted" numberOfLines={1} maxFontSizeMultiplier={1.2}>
          {note}
        </Text>
      </View>
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  intro: { paddingHorizontal: Spacing.screenPadding },
  welcome: { gap: 8, paddingBottom: 4 },
  search: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 4,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  searchTexts: { flex: 1 },
});
