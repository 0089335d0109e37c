import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { linkSettings } from '@config/links';
import { Touchable } from '@design/buttons/Touchable';
import { Screen } from '@design/layout/Screen';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventShareQrPreview } from '@/components/share/cards/EventShareQrCard';
import { formatBuildInfoLabel, getBuildInfo } from '@/core/build/buildInfo';
import { buildSupportMailtoUrl, LEGAL_SUPPORT_EMAIL } from '@/domain/share/legalUrls';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { showAppAlert } from '@/platform/feedback/alerts';
import { openSafeExternalUrl } from '@/services/share/externalLinks';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { restartOnboarding } from '@/stores/onboarding/restartOnboarding';
import { showToast } from '@/stores/shell/useAppToastStore';

import { LanguageRow } from '../hub/LanguageRow';

export function MoreSettingsScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();

  async function reset() {
    const failure = await restartOnboarding();
    if (failure) showToast(failure);
    else router.replace('/(onboarding)/welcome');
  }

  function onResetOnboarding() {
    showAppAlert(t('settings.account.resetConfirmTitle'), t('settings.account.resetConfirmBody'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('settings.account.resetConfirmAction'), style: 'destructive', onPress: () => void reset() },
    ]);
  }

  async function writeToSupport() {
    if (!(await openSafeExternalUrl(buildSupportMailtoUrl(), ['mailto:']))) {
      showAppAlert(t('settings.more.support'), LEGAL_SUPPORT_EMAIL);
    }
  }

  return (
    <Screen title={t('settings.more.title')} onBack={() => goBackOrHome(router)} testID="more-settings">
      <Text variant="body" color="v3TextSecondary">
        {t('settings.more.intro')}
      </Text>
      <ListGroup title={t('settings.hub.app')}>
        <LanguageRow />
        <ListRow
          icon="compass-outline"
          title={t('profileTab.quickTour')}
          onPress={() => router.push(PROFILE_ROUTES.quickTour)}
        />
        <ListRow
          icon="refresh-outline"
          title={t('settings.account.reset')}
          subtitle={t('settings.account.resetBody')}
          onPress={onResetOnboarding}
          testID="more-settings-reset"
        />
      </ListGroup>
      <ListGroup title={t('settings.more.help')}>
        <ListRow
          icon="mail-outline"
          title={t('settings.more.support')}
          subtitle={LEGAL_SUPPORT_EMAIL}
          onPress={() => void writeToSupport()}
        />
        <ListRow
          icon="document-text-outline"
          title={t('settings.legal.title')}
          onPress={() => router.push(PROFILE_ROUTES.legalPrivacy)}
          testID="more-settings-legal"
        />
      </ListGroup>
      <View style={styles.code}>
        <EventShareQrPreview url={linkSettings.webOrigin} size={168} />
        <Text variant="supporting" color="v3TextSecondary" style={styles.caption}>
          {t('settings.more.qr')}
        </Text>
      </View>
      <BuildLine />
    </Screen>
  );
}

function BuildLine() {
  const { t } = useAppTranslation();
  const [isWhole, setIsWhole] = useState(false);
  return (
    <Touchable style={styles.build} onPress={() => setIsWhole(!isWhole)} testID="more-settings-build">
      <Text variant="metadata" color="v3TextMuted" style={styles.caption}>
        {isWhole ? formatBuildInfoLabel() : t('settings.more.version', { version: getBuildInfo().version })}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  code: { alignItems: 'center', gap: 10, marginTop: 8 },
  caption: { textAlign: 'center' },
  build: { minHeight: 44, justifyContent: 'center' },
});
