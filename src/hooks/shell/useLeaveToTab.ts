import { useNavigation, useRouter } from 'expo-router';
import { StackActions } from 'expo-router/react-navigation';

import { afterStepBack } from '@/platform/app/browserHistory';

/** From a screen above the tabs to any of them. Back then leads to the tab that the screen was opened from. */
export function useLeaveToTab() {
  const navigation = useNavigation();
  const router = useRouter();
  return (tab: 'pulse' | 'create') => {
    navigation.dispatch(StackActions.popTo('(tabs)', undefined, { merge: true }));
    afterStepBack(() => router.navigate(`/(tabs)/${tab}`));
  };
}
