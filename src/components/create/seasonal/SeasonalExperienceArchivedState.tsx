import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';

import type { PlainHref } from '@/domain/shell/routeHref';

interface SeasonalExperienceArchivedStateProps {
  title: string;
  message: string;
  backLabel: string;
  fallbackHref?: PlainHref;
}

export function SeasonalExperienceArchivedState({
  title,
  message,
  backLabel,
  fallbackHref = '/(tabs)/create',
}: SeasonalExperienceArchivedStateProps) {
  const router = useRouter();
  return (
    <Screen contentStyle={{ flexGrow: 1, justifyContent: 'center' }} testID="seasonal-archived-state">
      <EmptyState
        variant="card"
        icon="trophy-outline"
        title={title}
        body={message}
        actionLabel={backLabel}
        onAction={() => (router.canGoBack() ? router.back() : router.replace(fallbackHref))}
        actionTestID="seasonal-archived-back"
      />
    </Screen>
  );
}
