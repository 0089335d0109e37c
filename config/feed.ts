import { switchSetting } from './settings';

export const feedSettings = {
  /** If true, an empty home feed shows how many events were left after each stage of loading. */
  showsDiagnostics: switchSetting('EVENTS_DIAGNOSTICS', process.env.EXPO_PUBLIC_EVENTS_DIAGNOSTICS, false),
};
