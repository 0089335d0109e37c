import { Redirect } from 'expo-router';

import { lazyMessageScreen } from '@/components/shell/lazyScreen';
import { isCrewMessagingEnabled } from '@/services/event-room/chatState';

const CrewScreen = lazyMessageScreen((screens) => screens.CrewScreen);

export default function CrewRoute() {
  return isCrewMessagingEnabled() ? <CrewScreen /> : <Redirect href="/inbox" />;
}
