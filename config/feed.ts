import { switchSetting } from './settings';

export const feedSettings = {
  /** Prints the counts of each loading stage under an empty feed. */
  showsDiagnostics: switchSetting('EVENTS_DIAGNOSTICS', process.env.EXPO_PUBLIC_EVENTS_DIAGNOSTICS, false),
};
