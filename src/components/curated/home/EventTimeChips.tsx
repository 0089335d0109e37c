import { View } from 'react-native';

import { ChoiceRail } from '@design/choices/ChoiceRail';
import { Text } from '@design/text/Text';
import type { TranslationKey } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { DISCOVERY_TIME_FILTERS, type DiscoveryTimeFilter } from '@/domain/curated/verifiedCollections';
import {
  type FilterSelection,
  LENS_SECTIONS,
  NO_FILTER_SELECTION,
  withSection,
} from '@/domain/home/filters/filterSelection';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useLensBlocks } from '@/hooks/home/filters/useLensBlocks';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';

const { activeFilters } = NO_FILTER_SELECTION;

const CHIPS: Record<DiscoveryTimeFilter, { label: TranslationKey; selection: Partial<FilterSelection> }> = {
  happening_now: { label: 'home.happeningNow', selection: { quickFilter: 'now' } },
  tonight: {
    label: 'home.v41Discover.tonight',
    selection: { activeFilters: withSection(activeFilters, LENS_SECTIONS.tonight) },
  },
  this_weekend: {
    label: 'home.feed.thisWeekend',
    selection: { activeFilters: { ...activeFilters, date: 'this_weekend' } },
  },
  near_me: {
    label: 'home.v41Discover.near_me',
    selection: { activeFilters: withSection(activeFilters, LENS_SECTIONS.near_me) },
  },
};

export function EventTimeChips() {
  const { t } = useAppTranslation();
  const { setSelection } = useHomeFilter();
  const blocks = useLensBlocks(useDiscoveryCityAnchor());
  const isBlocked = (filter: DiscoveryTimeFilter) =>
    (filter === 'near_me' || filter === 'tonight') && blocks[filter] !== null;

  return (
    <View>
      <Text variant="supporting" color="v3TextSecondary">
        {t('curatedLists.browse.events')}
      </Text>
      <ChoiceRail
        bleeds
        role="button"
        label={t('curatedLists.browse.events')}
        choices={DISCOVERY_TIME_FILTERS.filter((filter) => !isBlocked(filter)).map((value) => ({
          value,
          label: t(CHIPS[value].label),
          testID: `curated-time-${value}`,
        }))}
        value={undefined}
        onChange={(filter) => setSelection({ ...NO_FILTER_SELECTION, ...CHIPS[filter].selection })}
      />
    </View>
  );
}
