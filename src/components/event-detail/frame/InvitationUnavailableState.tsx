import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Touchable } from '@design/buttons/Touchable';
import { Screen } from '@design/layout/Screen';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { Halo } from '@/components/auth/frame/Halo';
import { goHome } from '@/services/shell/navigation/leaveScreen';

export function InvitationUnavailableState({ onBack }: { onBack: () => void }) {
  const { t } = useAppTranslation();
  const router = useRouter();

  return (
    <Screen contentStyle={styles.content} testID="invitation-unavailable">
      <Touchable accessibilityLabel={t('a11y.goBack')} hitSlop={8} onPress={onBack} style={styles.back}>
        <Icon name="arrow-back" color="v3Accent" />
        <Text variant="action" color="v3Accent">
          Oravine
        </Text>
      </Touchable>
      <View style={styles.message}>
        <Halo>
          <Icon name="diamond-outline" size={44} color="v3Accent" />
        </Halo>
        <Text role="heading" variant="screenTitle" style={styles.centred}>
          {t('eventDetail.invitationUnavailable.title')}
        </Text>
        <Text variant="body" color="v3TextSecondary" style={styles.centred}>
          {t('eventDetail.invitationUnavailable.body')}
        </Text>
      </View>
      <OvActionButton
        label={t('eventDetail.invitationUnavailable.explore')}
        trailingGlyph="→"
        onPress={() => goHome(router)}
      />
      <Text variant="metadata" color="v3TextMuted" style={styles.centred}>
        {t('eventDetail.invitationUnavailable.privacyNote')}
      </Text>
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
  back: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 8,
    minHeight: MOBILE_MIN_TOUCH_TARGET,
  },
  message: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
  centred: { textAlign: 'center' },
});
