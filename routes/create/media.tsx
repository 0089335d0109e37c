import { Redirect } from 'expo-router';

/** For older links: this step is now part of the details. */
export default function CreateMediaScreen() {
  return <Redirect href="/create/details" />;
}
