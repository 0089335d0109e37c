import { useFocusEffect, useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ChoiceRail } from '@design/choices/ChoiceRail';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import type { Profile } from '@/domain/profile/profile';
import { hasEventsMediaContent } from '@/domain/profile/profileRetention';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useHasSettled } from '@/hooks/reads/useHasSettled';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { EventsTabContent } from './EventsTabContent';
import { MediaGridPage } from './MediaGridPage';
import { MyPlansRow } from './MyPlansRow';

const retry = () => void useProfileStore.getState().reloadProfileEventsMedia();

/** Reloads only the events and media, because `refreshProfileOnReturn` reloads the rest of the profile. */
const reloadOnForegroundReturn = () =>
  subscribeToForegroundReturn(
    () => void useProfileStore.getState().reloadProfileEventsMedia({ background: true }),
  );

const PAGES = ['events', 'media'] as const;

interface OwnEventsAndMediaProps {
  profile: Profile;
  isWhole?: boolean;
}

export function OwnEventsAndMedia({ profile, isWhole = false }: OwnEventsAndMediaProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isLoading = useProfileStore((state) => !state.eventsMediaLoaded);
  // Show the loading state only for the first load. Otherwise, an empty profile would show it at every reload.
  const hasLoaded = useHasSettled(isLoading);
  const hasFailed = useProfileStore((state) => state.eventsMediaFailed);
  useRetryWhileFailed(hasFailed, retry);
  useFocusEffect(reloadOnForegroundReturn);
  const [page, setPage] = useState<(typeof PAGES)[number]>('events');

  function renderPage() {
    if (!hasLoaded && !hasEventsMediaContent(profile))
      return hasFailed ? null : <LoadingState bleeds testID="profile-events-media-loading" />;
    return page === 'events' ? (
      <EventsTabContent profile={profile} limit={isWhole ? undefined : 3} />
    ) : (
      <MediaGridPage profile={profile} limit={isWhole ? undefined : 9} />
    );
  }

  return (
    <View style={styles.section} testID="profile-events-media">
      {!isWhole && (
        <>
          <SectionHeader
            title={t('profile.eventsMedia.title')}
            actionLabel={t('common.seeAll')}
            onAction={() => router.push(PROFILE_ROUTES.eventsMedia)}
          />
          <MyPlansRow />
        </>
      )}
      <ChoiceRail
        look="segments"
        label={t('profile.eventsMedia.title')}
        choices={PAGES.map((value) => ({ value, label: t(`profile.eventsMedia.${value}`) }))}
        value={page}
        onChange={setPage}
      />
      <InlineError message={hasFailed ? t('errors.couldNotLoad') : undefined} onRetry={retry} />
      {renderPage()}
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 12 } });
