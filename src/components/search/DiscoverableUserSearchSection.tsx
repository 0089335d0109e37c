import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { LiveText } from '@design/states/LiveRegion';
import { Notice } from '@design/states/Notice';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { SubjectRowsSkeleton } from '@/components/lists/SubjectRowsSkeleton';
import { SuggestedUserCard } from '@/components/social/suggestions/SuggestedUserCard';
import { describeFoundProfile } from '@/domain/search/peopleSearch';
import { useDiscoverableUserSearch } from '@/hooks/search/useDiscoverableUserSearch';

interface DiscoverableUserSearchSectionProps {
  query: string;
  limit?: number;
  /** Removes the side margins. */
  flush?: boolean;
  variant?: 'full' | 'preview';
  onSeeAll?: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function DiscoverableUserSearchSection({
  query,
  limit = 8,
  flush = false,
  variant = 'full',
  onSeeAll,
  style,
  testID,
}: DiscoverableUserSearchSectionProps) {
  const { t } = useAppTranslation();
  const { profiles, enabled, isLoading, isShowingPrevious, errorKind, refresh } = useDiscoverableUserSearch(
    query,
    limit,
  );
  const hasRows = profiles.length > 0;
  if (!enabled || (variant === 'preview' && !hasRows)) return null;

  function renderBody() {
    if (hasRows) {
      return profiles.map((user) => (
        <SuggestedUserCard key={user.userId} user={user} reason={describeFoundProfile(user, t)} />
      ));
    }
    if (errorKind) {
      return (
        <Notice
          tone="warning"
          message={t(`following.search.${errorKind}`)}
          actionLabel={t('common.tryAgain')}
          onAction={refresh}
        />
      );
    }
    if (isLoading) return <SubjectRowsSkeleton count={3} hasReasons />;
    return (
      <LiveText variant="body" color="v3TextSecondary">
        {t('following.search.empty')}
      </LiveText>
    );
  }

  return (
    <View style={[!flush && styles.inset, style]} testID={testID}>
      <View style={styles.titleRow}>
        <Text role="heading" variant="action">
          {t('following.search.people')}
        </Text>
        {isLoading && hasRows ? (
          <Text variant="supporting" color="v3TextMuted">
            {t('following.search.searching')}
          </Text>
        ) : (
          variant === 'preview' &&
          onSeeAll && <GhostButton label={t('following.search.seeAllPeople')} onPress={onSeeAll} />
        )}
      </View>
      <View style={isShowingPrevious && styles.previous}>{renderBody()}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  inset: { paddingHorizontal: Spacing.screenPadding },
  titleRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44 },
  previous: { opacity: 0.6 },
});
