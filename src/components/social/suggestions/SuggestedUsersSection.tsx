/*
 * Shows a titled block of follow suggestions, or a skeleton, an error card or an empty card in
 * their place. useSuggestedFollows supplies the items, the loading and error state and the dismiss
 * function, which is passed down to the cards. If the hook reports that suggestions are not
 * enabled, the whole section disappears, title included.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { SectionHeader } from '@design/text/SectionHeader';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { SubjectRowsSkeleton } from '@/components/lists/SubjectRowsSkeleton';
import { useSuggestedFollows } from '@/hooks/social/suggestions/useSuggestedFollows';
import { isContactDiscoveryEnabled } from '@/services/social/contacts/contactMatching';

import { SuggestedFollowCard } from './SuggestedFollowCard';

interface SuggestedUsersSectionProps {
  title?: string;
  limit?: number;
  /** Removes the side margins, for a screen that has its own. */
  compact?: boolean;
}

const seeAll = () => router.push('/following/suggested');

export function SuggestedUsersSection({ title, limit = 8, compact = false }: SuggestedUsersSectionProps) {
  const { t } = useAppTranslation();
  const { items, enabled, isLoading, error, refresh, dismiss } = useSuggestedFollows(limit);
  if (!enabled) return null;

  // The header has its subtitle and "see all" action during loading as well, so it doesn't change
  // when rows replace the skeleton. Without a list the spread adds no props, and the error or
  // empty card brings its own action.
  const hasList = isLoading || items.length > 0;

  function renderBody() {
    // The order of these checks matters. Items come first, so a reload or a failed refresh leaves
    // the rows in place. Loading comes before the error, so the skeleton wins if both are set.
    if (items.length > 0)
      return items.map((item) => <SuggestedFollowCard key={item.id} item={item} onDismiss={dismiss} />);
    if (isLoading) return <SubjectRowsSkeleton count={3} hasReasons testID="following-suggested-skeleton" />;
    if (error) {
      return (
        <EmptyState
          variant="card"
          icon="cloud-offline-outline"
          title={t('following.suggested.errorTitle')}
          body={t('following.suggested.errorBody')}
          actionLabel={t('following.suggested.retry')}
          onAction={refresh}
          testID="following-suggested-error"
          actionTestID="following-suggested-retry"
        />
      );
    }
    // Reached when there are no items, no loading and no error. The main action opens the same
    // page as "see all", and the second one gets a label only if contact discovery is enabled.
    return (
      <EmptyState
        variant="card"
        icon="people-outline"
        title={t('following.suggested.emptyTitle')}
        body={t('following.suggested.emptyBody')}
        actionLabel={t('following.suggested.emptyFindPeople')}
        onAction={seeAll}
        secondaryActionLabel={
          isContactDiscoveryEnabled() ? t('following.suggested.emptySyncContacts') : undefined
        }
        onSecondaryAction={() => router.push('/following/users')}
        testID="following-suggested-empty"
        actionTestID="following-suggested-empty-find-people"
        secondaryActionTestID="following-suggested-empty-contacts"
      />
    );
  }

  return (
    <View style={[styles.section, !compact && styles.inset]}>
      <SectionHeader
        title={title ?? t('following.suggested.title')}
        {...(hasList && {
          subtitle: t('following.suggested.subtitle'),
          actionLabel: t('following.seeAll'),
          onAction: seeAll,
        })}
      />
      <View>{renderBody()}</View>
    </View>
  );
}

/**
 * The later style wins, so a section that is not compact has a bottom margin of 24 and a compact
 * one keeps 8.
 */
const styles = StyleSheet.create({
  section: { gap: 8, marginBottom: 8 },
  inset: { marginHorizontal: Spacing.screenPadding, marginBottom: 24 },
});
