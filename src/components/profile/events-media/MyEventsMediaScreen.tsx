import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useProfile } from '@/hooks/profile/useProfile';
import { useProfileRefresh } from '@/hooks/profile/useProfileRefresh';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { OwnProfilePending } from '../OwnProfilePending';
import { OwnEventsAndMedia } from './OwnEventsAndMedia';

export function MyEventsMediaScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { profile } = useProfile();
  const refresh = useProfileRefresh();

  return (
    <Screen
      title={t('profile.eventsMedia.title')}
      onBack={() => goBackOrHome(router)}
      {...refresh}
      testID="my-events-media"
    >
      <ListGroup>
        <ListRow
          icon="calendar-outline"
          title={t('myPlansV31.title')}
          onPress={() => router.push(PROFILE_ROUTES.myPlans)}
        />
      </ListGroup>
      {profile ? <OwnEventsAndMedia isWhole profile={profile} /> : <OwnProfilePending />}
    </Screen>
  );
}
