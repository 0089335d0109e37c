import { textSetting } from './settings';

/** The countries in which the app has launched: "us", "us_ca" or "us_ca_mx". */
export const countryRolloutPhaseSetting = textSetting(
  'COUNTRY_ROLLOUT_PHASE',
  process.env.EXPO_PUBLIC_COUNTRY_ROLLOUT_PHASE,
  'us',
);
