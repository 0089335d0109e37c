import { Redirect, useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { ResourceNotFoundState } from '@/components/states/ResourceNotFoundState';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { resolveUserIdByUsername } from '@/services/shell/navigation/resolveUsername';

function ProfileOrNotFound({ id, testID }: { id: string | null | undefined; testID: string }) {
  const { t } = useAppTranslation();
  if (id) return <Redirect href={{ pathname: '/user/[id]', params: { id } }} />;

  return (
    <ResourceNotFoundState
      icon="person-outline"
      title={t('routeNotFound.profileTitle')}
      message={t('routeNotFound.publicProfileUnavailable')}
      testID={testID}
    />
  );
}

export function PublicProfileUserIdUniversalLink() {
  return <ProfileOrNotFound id={useRouteParam('userId')} testID="universal-link-profile-id-not-found" />;
}

export function PublicProfileUsernameUniversalLink() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const username = useRouteParam('username');
  const {
    value: id,
    isLoading,
    hasFailed,
    reload,
  } = useScopedValue(username ?? '', () => resolveUserIdByUsername(username));

  if (hasFailed) {
    return (
      <Screen title={t('tabs.profile')} onBack={() => goBackOrHome(router)}>
        <InlineError message={t('errors.couldNotLoad')} onRetry={() => void reload()} />
      </Screen>
    );
  }
  if (!isLoading) {
    return <ProfileOrNotFound id={id} testID="universal-link-profile-not-found" />;
  }
  return (
    <Screen scroll={false}>
      <LoadingState
        variant="spinner"
        label={t('routeLoading.profile')}
        testID="universal-link-profile-loading"
      />
    </Screen>
  );
}
