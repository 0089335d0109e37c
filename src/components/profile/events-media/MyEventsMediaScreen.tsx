import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useProfile } from '@/hooks/profile/useProfile';
import { useProfileRefresh } from '@/hooks/profile/useProfileRefresh';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { OwnProfilePending } from '../OwnProfilePending';
import { MyPlansRow } from './MyPlansRow';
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
      <MyPlansRow />
      {profile ? <OwnEventsAndMedia isWhole profile={profile} /> : <OwnProfilePending />}
    </Screen>
  );
}
