import { Redirect } from 'expo-router';

export default function SignUpRoute() {
  return <Redirect href="/(auth)/magic-link?intent=signup" />;
}
