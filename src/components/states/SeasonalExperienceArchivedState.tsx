import { useRouter } from 'expo-router';

import type { RouteHref } from '@/domain/shell/routeHref';

import { ResourceNotFoundState } from './ResourceNotFoundState';

interface SeasonalExperienceArchivedStateProps {
  title: string;
  message: string;
  backLabel: string;
  /** Where the button leads when nothing lies under the screen. */
  fallbackHref?: RouteHref;
}

/** Stands in for the screens of a campaign that is over. */
export function SeasonalExperienceArchivedState({
  title,
  message,
  backLabel,
  fallbackHref = '/(tabs)/create',
}: SeasonalExperienceArchivedStateProps) {
  const router = useRouter();
  return (
    <ResourceNotFoundState
      icon="time-outline"
      title={title}
      message={message}
      homeLabel={backLabel}
      onHome={() => (router.canGoBack() ? router.back() : router.replace(fallbackHref))}
      homeTestID="seasonal-archived-back"
      testID="seasonal-archived-state"
    />
  );
}
