import { lazyScreen } from '@/components/shell/lazyScreen';

const ContactDiscoveryScreen = lazyScreen((screens) => screens.ContactDiscoveryScreen);

export default function ProfileContactDiscoveryRoute() {
  return <ContactDiscoveryScreen continueRoute="/(profile)/settings" />;
}
