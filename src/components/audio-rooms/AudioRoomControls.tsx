import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { AudioRoomRole } from '@/domain/audio-rooms/audioRoom';

interface AudioRoomControlsProps {
  role: AudioRoomRole | null;
  isConnected: boolean;
  maySpeak: boolean;
  isMicrophoneOn: boolean;
  isHandRaised: boolean;
  onToggleMicrophone: () => void;
  onToggleHand: () => void;
}

export function AudioRoomControls({
  role,
  isConnected,
  maySpeak,
  isMicrophoneOn,
  isHandRaised,
  onToggleMicrophone,
  onToggleHand,
}: AudioRoomControlsProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const isListener = role === null || role === 'listener';
  const isOn = isListener ? isHandRaised : isMicrophoneOn;
  const label = isListener
    ? t(isHandRaised ? 'audioRoom.lowerHand' : 'audioRoom.raiseHand')
    : t(isMicrophoneOn ? 'audioRoom.microphoneOff' : 'audioRoom.microphoneOn');
  const microphone = isMicrophoneOn ? 'mic' : 'mic-off';

  return (
    <Touchable
      disabled={!isConnected || role === null || !(isListener || maySpeak)}
      onPress={isListener ? onToggleHand : onToggleMicrophone}
      style={styles.control}
      testID="audio-room-microphone"
    >
      <View style={[styles.circle, isOn && styles.on]}>
        <Icon name={isListener ? 'hand-left' : microphone} size={28} color={isOn ? 'v3OnAccent' : 'v3Text'} />
      </View>
      <Text variant="label" color="v3TextSecondary">
        {label}
      </Text>
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  control: { alignSelf: 'center', alignItems: 'center', gap: 8 },
  circle: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 36,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Control,
  },
  on: { borderColor: 'transparent', backgroundColor: Colors.v3Accent },
});
