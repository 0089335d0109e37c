import { ContactDiscoveryScreen } from '@/components/social/contacts/ContactDiscoveryScreen';

export default function ContactDiscoveryRoute() {
  return (
    <ContactDiscoveryScreen
      continueRoute="/(onboarding)/fan-passport-preview"
      progress={{ step: 13, totalSteps: 14 }}
    />
  );
}
