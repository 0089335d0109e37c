import { NavigationBar } from 'expo-navigation-bar';
import { StatusBar } from 'expo-status-bar';

/** The colour of what the system draws over the app: its status bar, and Android's buttons below. */
export function SystemBars({ style }: { style: 'light' | 'dark' }) {
  return (
    <>
      <StatusBar style={style} />
      <NavigationBar style={style} />
    </>
  );
}
