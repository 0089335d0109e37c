import { router } from 'expo-router';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { Icon, type IconName } from '@design/media/Icon';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { goHome } from '@/services/shell/navigation/leaveScreen';

interface ResourceNotFoundStateProps {
  icon?: IconName;
  eyebrow?: string;
  title: string;
  message: string;
  homeLabel?: string;
  onHome?: () => void;
  secondaryLabel?: string;
  onSecondary?: () => void;
  showBackWhenPossible?: boolean;
  testID?: string;
}

export function ResourceNotFoundState({
  icon = 'compass-outline',
  eyebrow,
  title,
  message,
  homeLabel,
  onHome = () => goHome(router),
  secondaryLabel,
  onSecondary,
  showBackWhenPossible = false,
  testID,
}: ResourceNotFoundStateProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);

  return (
    <SafeAreaView style={styles.screen} testID={testID}>
      <ScrollView contentContainerStyle={styles.content} alwaysBounceVertical={false}>
        <View style={styles.explanation}>
          <View style={styles.emblem}>
            <Icon name={icon} size={34} color="v3Accent" />
          </View>
          {eyebrow ? <OvEyebrow>{eyebrow}</OvEyebrow> : null}
          <Text role="heading" variant="screenTitle" style={styles.centred}>
            {title}
          </Text>
          <Text variant="body" color="v3TextSecondary" style={styles.centred}>
            {message}
          </Text>
        </View>
        <View style={styles.actions}>
          <OvActionButton label={homeLabel ?? t('errors.pageNotFoundHome')} onPress={onHome} />
          {secondaryLabel && onSecondary ? (
            <OvActionButton tone="secondary" label={secondaryLabel} onPress={onSecondary} />
          ) : null}
          {showBackWhenPossible && router.canGoBack() ? (
            <GhostButton label={t('a11y.goBack')} onPress={() => router.back()} />
          ) : null}
        </View>
      </ScrollView>
    </SafeAreaView>
  );
}

const sheet = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.v3Canvas },
  content: { flexGrow: 1, justifyContent: 'center', gap: 28, padding: 28 },
  explanation: { alignItems: 'center', gap: 8 },
  emblem: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 76,
    height: 76,
    marginBottom: 12,
    borderRadius: 38,
    backgroundColor: Colors.brandMintTint12,
  },
  centred: { textAlign: 'center' },
  actions: { gap: 10 },
});
