import { useFocusEffect, useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useProfileRefresh } from '@/hooks/profile/useProfileRefresh';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { OwnProfilePending } from '../OwnProfilePending';
import { MyPlansRow } from './MyPlansRow';
import { OwnEventsAndMedia } from './OwnEventsAndMedia';

/** Loads on each return, because the member may just have changed one of the events. */
const load = () => void useProfileStore.getState().loadProfile();

export function MyEventsMediaScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const profile = useProfileStore((state) => state.profile);
  useFocusEffect(load);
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
