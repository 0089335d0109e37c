import { textSetting } from './settings';

/** In lower case. An empty address matches no account. */
export const QA_TEST_ACCOUNT_EMAILS = {
  prodQa: textSetting('QA_ACCOUNT_EMAIL', process.env.EXPO_PUBLIC_QA_ACCOUNT_EMAIL).toLowerCase(),
  devDemo: textSetting('DEMO_ACCOUNT_EMAIL', process.env.EXPO_PUBLIC_DEMO_ACCOUNT_EMAIL).toLowerCase(),
};
