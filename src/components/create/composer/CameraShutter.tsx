import { useEffect, useState } from 'react';
import { ActivityIndicator, Animated, Easing, StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { USE_NATIVE_DRIVER } from '@design/motion/animateTo';
import { useReducedMotion } from '@design/motion/useReducedMotion';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { ClipRecorder } from '@/hooks/create/capture/useClipRecorder';
import { useHoldToRecordCapture } from '@/hooks/create/capture/useHoldToRecordCapture';

const RING_SIZE = 92;
const TURN_MS = 1400;
const RECORDING = '#FF3B4E';

function CameraCaptureProgressRing() {
  const [turn] = useState(() => new Animated.Value(0));
  const isStill = useReducedMotion();
  useEffect(() => {
    if (isStill) return undefined;
    const spin = Animated.loop(
      Animated.timing(turn, {
        toValue: 1,
        duration: TURN_MS,
        easing: Easing.linear,
        useNativeDriver: USE_NATIVE_DRIVER,
        isInteraction: false,
      }),
    );
    spin.start();
    return spin.stop;
  }, [isStill, turn]);

  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return (
    <Animated.View
      pointerEvents="none"
      style={[styles.progress, { transform: [{ rotate }] }]}
      testID="camera-capture-progress-ring"
    />
  );
}

interface CameraShutterProps {
  recorder: ClipRecorder;
  phase: 'idle' | 'preparing' | 'recording';
  recordsOnTap: boolean;
  busy: boolean;
  hint: string;
  onPhoto: () => void;
}

export function CameraShutter({ recorder, phase, recordsOnTap, busy, hint, onPhoto }: CameraShutterProps) {
  const { t } = useAppTranslation();
  const hold = useHoldToRecordCapture(recorder, onPhoto);
  const isRecording = phase === 'recording';
  const toggle = { onPress: () => (recorder.isBusy() ? recorder.stop() : void recorder.start()) };
  const idleLabel = recordsOnTap ? 'recordVideo' : 'takePhoto';

  return (
    <Touchable
      {...(recordsOnTap ? toggle : hold)}
      busy={busy}
      accessibilityLabel={t(`create.cameraComposer.${isRecording ? 'stopRecording' : idleLabel}`)}
      accessibilityHint={hint}
      // A thumb moves while it holds the shutter, so keep the press even outside the button.
      pressRetentionOffset={{ top: 240, left: 120, right: 120, bottom: 60 }}
      pressedOpacity={1}
      style={styles.shutter}
      testID="camera-composer-shutter"
    >
      {isRecording && <CameraCaptureProgressRing />}
      <View style={styles.ring}>
        {busy || phase === 'preparing' ? (
          <ActivityIndicator color={Colors.v3PhotoText} />
        ) : (
          <View
            style={[
              styles.disc,
              recordsOnTap && styles.recordingDisc,
              isRecording && [styles.recordingDisc, styles.stop],
            ]}
          />
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  shutter: { width: RING_SIZE, height: RING_SIZE, alignItems: 'center', justifyContent: 'center' },
  progress: {
    position: 'absolute',
    width: RING_SIZE,
    height: RING_SIZE,
    borderRadius: RING_SIZE / 2,
    borderWidth: 3,
    borderColor: 'transparent',
    borderTopColor: RECORDING,
    borderRightColor: 'rgba(255, 59, 78, 0.45)',
  },
  ring: {
    width: 78,
    height: 78,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 39,
    borderWidth: 4,
    borderColor: 'white',
  },
  disc: { width: 62, height: 62, borderRadius: 31, backgroundColor: 'white' },
  recordingDisc: { backgroundColor: RECORDING },
  stop: { width: 28, height: 28, borderRadius: 6 },
});
