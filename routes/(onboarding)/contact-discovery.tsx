import { lazyScreen } from '@/components/shell/lazyScreen';

const ContactDiscoveryScreen = lazyScreen((screens) => screens.ContactDiscoveryScreen);

export default function ContactDiscoveryRoute() {
  return (
    <ContactDiscoveryScreen
      continueRoute="/(onboarding)/fan-passport-preview"
      progress={{ step: 13, totalSteps: 14 }}
    />
  );
}
