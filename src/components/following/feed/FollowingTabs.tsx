import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterPill } from '@/components/social/FilterPill';
import { joinLine } from '@/domain/events/labels/displayText';
import { FOLLOWING_TABS, getFollowingFilterLabel } from '@/domain/following/followingTabs';
import type { FollowingView } from '@/hooks/following/useFollowingView';

export function FollowingTabs({ view }: { view: FollowingView }) {
  const { t } = useAppTranslation();
  const { isLoading, tab, isNarrowed } = view;

  return (
    <View style={styles.section}>
      <ChoiceRail
        bleeds
        role="button"
        choices={FOLLOWING_TABS.map((value) => ({
          value,
          label: getFollowingFilterLabel(value, t),
          testID: `following-tab-${value}`,
        }))}
        value={tab}
        onChange={view.selectTab}
        renderChip={({ selected, ...pill }) => <FilterPill {...pill} compact active={selected} />}
      />
      {!isLoading && (
        <View style={styles.summary}>
          <Text
            variant="supporting"
            color="v3TextSecondary"
            numberOfLines={1}
            style={styles.text}
            testID="following-summary"
          >
            {isNarrowed ? joinLine(...view.filterLabels) : view.layout.countLabel}
          </Text>
          {isNarrowed && (
            <Touchable hitSlop={14} onPress={view.resetFilters} testID="following-summary-action">
              <Text variant="navigation" color="v3Accent">
                {t('common.clear')}
              </Text>
            </Touchable>
          )}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 12 },
  summary: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flex: 1 },
});
