import { Redirect } from 'expo-router';

import { lazyScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const PhoneOtpScreen = lazyScreen((screens) => screens.PhoneOtpScreen);

export default function PhoneOtpRoute() {
  const phone = useRouteParam('phone');
  return phone ? <PhoneOtpScreen phone={phone} /> : <Redirect href="/(auth)/phone" />;
}
