import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { LIVE_FILL } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatPlayTime } from '@/core/format/playTime';
import { SECOND_MS } from '@/core/time/durations';

export function formatRecordingElapsed(seconds: number): string {
  return formatPlayTime(seconds * SECOND_MS);
}

export function CameraRecordingBadge() {
  const { t } = useAppTranslation();
  const [elapsedSec, setElapsed] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => setElapsed((seconds) => seconds + 1), SECOND_MS);
    return () => clearInterval(timer);
  }, []);

  return (
    <View
      role="timer"
      aria-label={t('create.cameraComposer.recordingLabel')}
      style={styles.badge}
      testID="camera-recording-badge"
    >
      <View style={styles.dot} />
      <Text variant="label" color="v3PhotoText" style={styles.text}>
        REC {formatRecordingElapsed(elapsedSec)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderRadius: Spacing.pillRadius,
    backgroundColor: Colors.overlayStrong,
  },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: LIVE_FILL },
  text: { fontWeight: '700', fontVariant: ['tabular-nums'] },
});
