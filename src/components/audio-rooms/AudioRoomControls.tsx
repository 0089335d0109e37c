import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { AudioRoomRole } from '@/domain/audio-rooms/audioRoom';

interface AudioRoomControlsProps {
  role: AudioRoomRole | null;
  isConnected: boolean;
  isMicrophoneOn: boolean;
  isHandRaised: boolean;
  onToggleMicrophone: () => void;
  onToggleHand: () => void;
}

/** One large button: the microphone of whoever may speak, and the hand of whoever would like to. */
export function AudioRoomControls({
  role,
  isConnected,
  isMicrophoneOn,
  isHandRaised,
  onToggleMicrophone,
  onToggleHand,
}: AudioRoomControlsProps) {
  const { t } = useAppTranslation();
  const isListener = role === null || role === 'listener';
  const isOn = isListener ? isHandRaised : isMicrophoneOn;
  const label = isListener
    ? t(isHandRaised ? 'audioRoom.lowerHand' : 'audioRoom.raiseHand')
    : t(isMicrophoneOn ? 'audioRoom.microphoneOff' : 'audioRoom.microphoneOn');
  const microphone = isMicrophoneOn ? 'mic' : 'mic-off';

  return (
    <View style={styles.controls}>
      <IconButton
        icon={isListener ? 'hand-left' : microphone}
        accessibilityLabel={label}
        variant={isOn ? 'accent' : 'surface'}
        size={72}
        disabled={!isConnected || role === null}
        onPress={isListener ? onToggleHand : onToggleMicrophone}
        testID="audio-room-microphone"
      />
      <Text aria-hidden variant="label" color="v3TextSecondary">
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({ controls: { alignItems: 'center', gap: 8 } });
