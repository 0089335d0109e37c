import { useNavigation, useRouter } from 'expo-router';
import { StackActions } from 'expo-router/react-navigation';

import { afterHistoryBack } from '@/platform/app/browserHistory';

/** Closes the screen and opens the given tab. Pressing Back returns to the tab from which the screen was opened. */
export function useLeaveToTab() {
  const navigation = useNavigation();
  const router = useRouter();
  return (tab: 'pulse' | 'create') => {
    navigation.dispatch(StackActions.popTo('(tabs)', undefined, { merge: true }));
    afterHistoryBack(() => router.navigate(`/(tabs)/${tab}`));
  };
}
