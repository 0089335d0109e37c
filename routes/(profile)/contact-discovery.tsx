import { ContactDiscoveryScreen } from '@/components/social/contacts/ContactDiscoveryScreen';

export default function ProfileContactDiscoveryRoute() {
  return <ContactDiscoveryScreen continueRoute="/(tabs)/profile" />;
}
