import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import type { TranslationKey } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { OnboardingToggleRow } from '@/components/onboarding/parts/OnboardingToggleRow';
import { changeUpForRandom } from '@/stores/profile/changeUpForRandom';
import { showToast } from '@/stores/shell/useAppToastStore';

/** The "Mix it up" switch. */
export function UpForRandomToggle({ enabled }: { enabled: boolean }) {
  const { t } = useAppTranslation();
  const [isInfoShown, setInfoShown] = useState(false);
  const title = t('settings.upForRandomTitle');

  async function change(isOn: boolean) {
    const message = await changeUpForRandom(isOn);
    if (message) showToast(message);
  }

  return (
    <>
      <OnboardingToggleRow
        icon="shuffle-outline"
        title={title}
        description={t('settings.upForRandomSubtitle')}
        enabled={enabled}
        onToggle={(isOn) => void change(isOn)}
        onInfoPress={() => setInfoShown(true)}
        infoAccessibilityLabel={t('a11y.aboutNamed', { name: title })}
        testID="profile-settings-mix-it-up-row"
      />
      <MixItUpInfoSheet visible={isInfoShown} onClose={() => setInfoShown(false)} />
    </>
  );
}

const CHANGES: readonly TranslationKey[] = [
  'settings.upForRandom.changeVariety',
  'settings.upForRandom.changeCategories',
  'settings.upForRandom.changeRelevant',
];
const KEPT: readonly TranslationKey[] = [
  'settings.upForRandom.keepLocation',
  'settings.upForRandom.keepTravel',
  'settings.upForRandom.keepPrivacy',
  'settings.upForRandom.keepHereNow',
];

function MixItUpInfoSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { t } = useAppTranslation();

  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={t('settings.upForRandom.headerCue')}
      footer={
        <OvActionButton
          label={t('settings.upForRandom.gotIt')}
          onPress={onClose}
          testID="mix-it-up-info-got-it"
        />
      }
      testID="mix-it-up-info-sheet"
    >
      <View style={styles.info}>
        <Text variant="cardTitle" color="v3Accent">
          {t('settings.upForRandom.infoLead')}
        </Text>
        <Text variant="body">{t('settings.upForRandom.infoBody')}</Text>
        <OvEyebrow>{t('settings.upForRandom.whatChanges')}</OvEyebrow>
        {CHANGES.map((key) => (
          <Text key={key} variant="supporting">
            {t(key)}
          </Text>
        ))}
        <OvEyebrow tone="secondary">{t('settings.upForRandom.whatDoesNotChange')}</OvEyebrow>
        {KEPT.map((key) => (
          <Text key={key} variant="supporting" color="v3TextSecondary">
            {t(key)}
          </Text>
        ))}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  info: { gap: 10, paddingBottom: 12 },
});
