import { lazyScreen } from '@/components/shell/lazyScreen';

export default lazyScreen(
  async () => (await import('@/components/auth/phone/PhoneSignInScreen')).PhoneSignInScreen,
);
