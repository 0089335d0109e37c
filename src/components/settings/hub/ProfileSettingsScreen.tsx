import { useFocusEffect, useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { ListGroup } from '@design/surfaces/ListGroup';
import { Text } from '@design/text/Text';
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
      eyebrow={t('settings.hub.eyebrow')}
      title={t('settings.hub.title')}
      subtitle={t('settings.hub.lede')}
      onBack={() => goBackOrHome(router)}
      testID="profile-settings"
    >
      {profile && (
        <Text variant="metadata" color="v3Accent">
          {translateKnownCopy(syncLabel, t)}
        </Text>
      )}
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
