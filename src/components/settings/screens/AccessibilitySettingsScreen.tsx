import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { Card } from '@design/surfaces/Card';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { AppearancePreferenceControl } from '@design/theme/AppearancePreferenceControl';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

const EXPLANATIONS = ['textSize', 'reducedMotion'] as const;

export function AccessibilitySettingsScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();

  return (
    <Screen
      title={t('settings.accessibility.title')}
      onBack={() => goBackOrHome(router)}
      testID="accessibility-settings"
    >
      <Text variant="body" color="v3TextSecondary">
        {t('settings.accessibility.subtitle')}
      </Text>
      <OvEyebrow>{t('settings.accessibility.experienceEyebrow')}</OvEyebrow>
      <Card>
        <AppearancePreferenceControl />
      </Card>
      {EXPLANATIONS.map((topic) => (
        <Card key={topic}>
          <Text variant="action">{t(`settings.accessibility.${topic}`)}</Text>
          <Text variant="supporting" color="v3TextSecondary">
            {t(`settings.accessibility.${topic}Body`)}
          </Text>
        </Card>
      ))}
    </Screen>
  );
}
