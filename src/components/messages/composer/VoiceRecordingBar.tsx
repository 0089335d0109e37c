import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { PrimaryButton } from '@design/buttons/PrimaryButton';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { DM_VOICE_COPY } from '@i18n/copy/messages';

import { formatPlayTime } from '@/core/format/playTime';

interface VoiceRecordingBarProps {
  elapsedMs: number;
  isBusy: boolean;
  onSend: () => void;
  onCancel: () => void;
}

export function VoiceRecordingBar({ elapsedMs, isBusy, onSend, onCancel }: VoiceRecordingBarProps) {
  const styles = useEditionStyles(sheet);
  return (
    <View style={styles.bar} testID="voice-recording-bar">
      <View style={styles.dot} />
      <View style={styles.texts}>
        <Text variant="cardTitle" role="timer" style={styles.clock}>
          {formatPlayTime(elapsedMs)}
        </Text>
        <Text variant="metadata" color="v3TextSecondary">
          {DM_VOICE_COPY.recordingHint}
        </Text>
      </View>
      <GhostButton label={DM_VOICE_COPY.cancelLabel} onPress={onCancel} testID="voice-recording-cancel" />
      <PrimaryButton
        label={DM_VOICE_COPY.sendLabel}
        busy={isBusy}
        onPress={onSend}
        testID="voice-recording-send"
      />
    </View>
  );
}

const sheet = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  dot: { width: 10, height: 10, marginLeft: 6, borderRadius: 5, backgroundColor: Colors.neonRed },
  texts: { flex: 1 },
  clock: { fontVariant: ['tabular-nums'] },
});
