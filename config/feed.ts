import { switchSetting } from './settings';

export const feedSettings = {
  /** Shows the number of events after each loading stage below an empty feed. */
  showsDiagnostics: switchSetting('EVENTS_DIAGNOSTICS', process.env.EXPO_PUBLIC_EVENTS_DIAGNOSTICS, false),
};
