import { StyleSheet } from 'react-native';

import { SectionHeader } from '@design/text/SectionHeader';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { hasIntentionalHomeEventFilters } from '@/domain/discovery/filters/homeFilters';
import { resolveProximitySectionCopyKeys } from '@/domain/geography/geographyLabels';
import { isPhysicallyNearDiscoveryAnchor } from '@/domain/geography/location/nearby';
import type { FeedSection } from '@/domain/home/feed/feedRows';
import { NO_FILTER_SELECTION } from '@/domain/home/filters/filterSelection';
import { toProximityInput } from '@/hooks/discovery/proximityInput';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';

interface FeedSectionHeadingProps {
  section: FeedSection['key'];
  matchesTitle: string;
  anchor: DiscoveryAnchor;
}

export function FeedSectionHeading({ section, matchesTitle, anchor }: FeedSectionHeadingProps) {
  const { t } = useAppTranslation();
  const { quickFilter, activeFilters, eventCategoryFilter, setSelection, clearSearch } = useHomeFilter();

  if (section === 'matches') {
    const hasFilters = hasIntentionalHomeEventFilters({
      quickFilter,
      activeFilters,
      eventCategory: eventCategoryFilter,
    });
    return (
      <SectionHeader
        title={matchesTitle}
        actionLabel={t(hasFilters ? 'home.feed.clearFilters' : 'home.clearSearch')}
        onAction={hasFilters ? () => setSelection(NO_FILTER_SELECTION) : clearSearch}
        style={styles.heading}
        testID="home-feed-matches"
      />
    );
  }

  const { eventsSectionKey, city = anchor.cityLabel } = resolveProximitySectionCopyKeys({
    discoveryCityName: anchor.cityLabel,
    physicallyNearDiscoveryCity: isPhysicallyNearDiscoveryAnchor(toProximityInput(anchor)),
  });
  const title = section === 'remaining' ? t(eventsSectionKey, { city }) : t(`home.feed.${section}`);
  return <SectionHeader title={title} style={styles.heading} />;
}

const styles = StyleSheet.create({
  heading: { paddingTop: 24, paddingHorizontal: Spacing.screenPadding },
});
