import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Icon } from '@design/media/Icon';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resolveLiveSessionDisplayCaption, resolveLiveSessionDisplayTitle } from '@/domain/live/liveMetadata';
import type { PulseLiveSession } from '@/domain/live/liveSession';
import { useLeaveToTab } from '@/hooks/shell/useLeaveToTab';

export function LiveEndedPanel({ session, title }: { session: PulseLiveSession | null; title: string }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const leaveToTab = useLeaveToTab();
  const caption = session && resolveLiveSessionDisplayCaption(session);

  return (
    <View style={styles.panel} testID="live-ended">
      <View style={styles.ring}>
        <Icon name="radio-outline" size={34} color="v3Accent" />
      </View>
      <OvEyebrow>{t('live.viewer.endedEyebrow')}</OvEyebrow>
      <Text role="heading" variant="screenTitle" style={styles.centred}>
        {(session && resolveLiveSessionDisplayTitle(session)) ?? title}
      </Text>
      {caption && (
        <Text variant="body" color="v3TextSecondary" numberOfLines={4} style={styles.centred}>
          {caption}
        </Text>
      )}
      <Text variant="supporting" color="v3TextSecondary" style={styles.centred}>
        {t('live.viewer.endedBody')}
      </Text>
      <OvActionButton
        label={t('live.viewer.explore')}
        onPress={() => leaveToTab('pulse')}
        style={styles.explore}
        testID="live-ended-explore"
      />
    </View>
  );
}

const sheet = StyleSheet.create({
  panel: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: Spacing.screenPadding * 1.5,
  },
  ring: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 84,
    height: 84,
    marginBottom: 8,
    borderRadius: 42,
    borderWidth: 2,
    borderColor: Colors.v3Accent,
  },
  centred: { textAlign: 'center' },
  explore: { alignSelf: 'stretch', marginTop: 12 },
});
