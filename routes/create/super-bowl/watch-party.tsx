import { Redirect } from 'expo-router';

export default function CreateSuperBowlWatchPartyRedirect() {
  return <Redirect href="/create/event-canvas" />;
}
