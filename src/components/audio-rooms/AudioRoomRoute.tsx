import { useLocalSearchParams } from 'expo-router';

import { AudioRoomScreen } from './AudioRoomScreen';

export function AudioRoomRoute() {
  const { roomId } = useLocalSearchParams();
  const id = typeof roomId === 'string' ? roomId : '';
  return <AudioRoomScreen key={id} roomId={id} />;
}
