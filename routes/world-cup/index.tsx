import { Redirect } from 'expo-router';

export default function WorldCupIndexRoute() {
  return <Redirect href="/world-cup/matches" />;
}
