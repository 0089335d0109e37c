import { Redirect } from 'expo-router';

import { PhoneOtpScreen } from '@/components/auth/phone/PhoneOtpScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export default function PhoneOtpRoute() {
  const phone = useRouteParam('phone');
  return phone ? <PhoneOtpScreen phone={phone} /> : <Redirect href="/(auth)/phone" />;
}
