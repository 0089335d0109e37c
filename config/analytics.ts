/*
 * Reads the PostHog key and address through the shared readers of settings.
 */
import { textSetting, urlSetting } from './settings';

export const analyticsSettings = {
  posthogApiKey: textSetting('POSTHOG_API_KEY', process.env.EXPO_PUBLIC_POSTHOG_API_KEY),
  posthogHost: urlSetting('POSTHOG_HOST', process.env.EXPO_PUBLIC_POSTHOG_HOST),
};
