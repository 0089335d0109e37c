import { Redirect } from 'expo-router';

import { lazyMessageScreen } from '@/components/shell/lazyScreen';
import { isCrewMessagingEnabled } from '@/services/event-room/chatState';

const CrewsScreen = lazyMessageScreen((screens) => screens.CrewsScreen);

export default function CrewsRoute() {
  return isCrewMessagingEnabled() ? <CrewsScreen /> : <Redirect href="/inbox" />;
}
