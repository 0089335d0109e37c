import { useFocusEffect, useRouter } from 'expo-router';

import { SwitchRow } from '@design/forms/SwitchRow';
import { Screen } from '@design/layout/Screen';
import type { IconName } from '@design/media/Icon';
import { Notice } from '@design/states/Notice';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { translateKnownCopy } from '@i18n/knownCopy';
import type { TranslationKey } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { OwnProfilePending } from '@/components/profile/OwnProfilePending';
import { PROFILE_VISIBILITIES } from '@/domain/profile/privacyMode';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { usePrivacy } from '@/hooks/settings/usePrivacy';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { isContactDiscoveryEnabled } from '@/services/social/contacts/contactMatching';
import { useProfileStore } from '@/stores/profile/useProfileStore';

interface Option<Value extends string> {
  value: Value;
  icon: IconName;
}

const VISIBILITY_ICONS = {
  public: 'globe-outline',
  event_only: 'ticket-outline',
  private: 'lock-closed-outline',
} as const;
const GRAPH_AUDIENCES = [
  { value: 'everyone', icon: 'globe-outline' },
  { value: 'followers', icon: 'people-outline' },
  { value: 'only_me', icon: 'lock-closed-outline' },
] as const;
const MESSAGE_AUDIENCES = [
  { value: 'everyone', icon: 'chatbubbles-outline' },
  { value: 'followers', icon: 'people-outline' },
] as const;

function loadProfile() {
  void useProfileStore.getState().loadProfile();
}

export function PrivacyScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { privacy, lastSavedLabel, isSyncing, syncMessage, ...changes } = usePrivacy();
  useFocusEffect(loadProfile);

  function renderChoices<Value extends string>(
    setting: 'visibility' | 'graph' | 'messages',
    options: readonly Option<Value>[],
    value: Value,
    onChange: (value: Value) => void,
  ) {
    return (
      <ListGroup title={t(`profile.privacy.${setting}.title`)}>
        {options.map((option) => (
          <ListRow
            key={option.value}
            icon={option.icon}
            title={t(`profile.privacy.${setting}.${option.value}` as TranslationKey)}
            subtitle={t(`profile.privacy.${setting}.${option.value}Body` as TranslationKey)}
            selected={value === option.value}
            onPress={() => value !== option.value && onChange(option.value)}
            testID={`privacy-${setting}-${option.value}`}
          />
        ))}
      </ListGroup>
    );
  }

  function renderSwitch(
    setting: 'fanEnergy' | 'suggestions' | 'contacts' | 'city' | 'links',
    value: boolean,
    onChange: (isOn: boolean) => void,
  ) {
    return (
      <SwitchRow
        title={t(`profile.privacy.${setting}.title`)}
        subtitle={t(`profile.privacy.${setting}.body`)}
        value={value}
        onValueChange={onChange}
        testID={`privacy-${setting}`}
      />
    );
  }

  // Above the settings, the notice would move them under the member's finger.
  const notice = isSyncing ? (
    <Notice message={t('profile.fanPassportEdit.saving')} />
  ) : (
    syncMessage && (
      <Notice
        tone={syncMessage.ok ? 'success' : 'error'}
        message={syncMessage.text}
        testID="privacy-sync-message"
      />
    )
  );

  return (
    <Screen
      title={t('profile.privacy.title')}
      onBack={() => goBackOrHome(router)}
      footer={notice}
      testID="privacy-screen"
    >
      {privacy && (
        <Text variant="metadata" color="v3Accent">
          {translateKnownCopy(lastSavedLabel, t)}
        </Text>
      )}
      {privacy ? (
        <>
          {renderChoices(
            'visibility',
            PROFILE_VISIBILITIES.map((value) => ({ value, icon: VISIBILITY_ICONS[value] })),
            privacy.profileVisibility,
            changes.setProfileVisibility,
          )}
          {renderChoices(
            'graph',
            GRAPH_AUDIENCES,
            privacy.socialGraphAudience,
            changes.setSocialGraphAudience,
          )}
          {renderChoices(
            'messages',
            MESSAGE_AUDIENCES,
            privacy.directMessageAudience,
            changes.setDirectMessageAudience,
          )}
          <ListGroup title={t('profile.privacy.shown')}>
            {renderSwitch('city', privacy.showCity, changes.toggleShowCity)}
            {renderSwitch('links', privacy.showLinks, changes.toggleShowLinks)}
            {renderSwitch('suggestions', privacy.isDiscoverable, changes.toggleDiscoverable)}
            {isContactDiscoveryEnabled() &&
              renderSwitch('contacts', privacy.isContactDiscoverable, changes.toggleContactDiscoverable)}
            {renderSwitch('fanEnergy', privacy.fanEnergy.enabled, changes.toggleFanEnergy)}
          </ListGroup>
          <ListGroup>
            <ListRow
              icon="ban-outline"
              title={t('profile.blockedUsers.title')}
              value={String(privacy.blockedUsersCount)}
              onPress={() => router.push(PROFILE_ROUTES.blockedUsers)}
              testID="privacy-blocked-users"
            />
          </ListGroup>
        </>
      ) : (
        <OwnProfilePending />
      )}
    </Screen>
  );
}
