import { lazyScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const SignInScreen = lazyScreen((screens) => screens.SignInScreen);

export default function SignInRoute() {
  return <SignInScreen intent={useRouteParam('intent') === 'signup' ? 'signup' : 'signin'} />;
}
