import { switchSetting, urlSetting } from './settings';

export const feedSettings = {
  /** Prints the counts of each loading stage under an empty feed. */
  showsDiagnostics: switchSetting('EVENTS_DIAGNOSTICS', process.env.EXPO_PUBLIC_EVENTS_DIAGNOSTICS, false),
  /** The address that FindLocal's listings must credit. */
  findLocalAttributionUrl: urlSetting(
    'FINDLOCAL_ATTRIBUTION_URL',
    process.env.EXPO_PUBLIC_FINDLOCAL_ATTRIBUTION_URL,
    'https://findlocal.example',
  ),
};
