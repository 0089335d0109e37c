import { Redirect } from 'expo-router';

export default function SuperBowlIndexRoute() {
  return <Redirect href="/super-bowl/watch-parties" />;
}
