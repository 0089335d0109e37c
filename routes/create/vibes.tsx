import { Redirect } from 'expo-router';

/** Older links name a step that the details have taken in. */
export default function CreateVibesScreen() {
  return <Redirect href="/create/details" />;
}
