import { useFocusEffect, useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { ListGroup } from '@design/surfaces/ListGroup';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { OwnProfilePending } from '@/components/profile/OwnProfilePending';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { DiscoverySettings } from './DiscoverySettings';
import { LanguageRow } from './LanguageRow';
import { SETTINGS_GROUPS } from './settingsGroups';
import { SettingsLinkRows } from './SettingsLinkRows';
import { SignOutButton } from './SignOutButton';

function loadProfile() {
  void useProfileStore.getState().loadProfile();
}

export function ProfileSettingsScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const profile = useProfileStore((state) => state.profile);
  const syncLabel = useProfileStore((state) => state.lastSavedLabel);
  useFocusEffect(loadProfile);

  return (
    <Screen
      eyebrow={profile ? translateKnownCopy(syncLabel, t) : t('settings.hub.eyebrow')}
      title={t('settings.hub.title')}
      subtitle={t('settings.hub.lede')}
      onBack={() => goBackOrHome(router)}
      testID="profile-settings"
    >
      {profile ? <DiscoverySettings profile={profile} /> : <OwnProfilePending />}
      <ListGroup>
        <LanguageRow />
      </ListGroup>
      {SETTINGS_GROUPS.map((group) => (
        <SettingsLinkRows key={group.titleKey} {...group} />
      ))}
      <SignOutButton />
    </Screen>
  );
}
