import { SignInScreen } from '@/components/auth/methods/SignInScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export default function SignInRoute() {
  return <SignInScreen intent={useRouteParam('intent') === 'signup' ? 'signup' : 'signin'} />;
}
