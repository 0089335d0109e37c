import { keyValueStorage } from '@/platform/storage/keyValueStorage';

export type AnalyticsValue = string | number | boolean | null | AnalyticsValue[] | AnalyticsProperties;
export type AnalyticsProperties = { [key: string]: AnalyticsValue };

export type AnalyticsClient = {
  capture: (name: string, properties: AnalyticsProperties) => void;
};

/** The library is large and nothing waits for it, so it is loaded after start-up. Events are queued until then. */
export function createAnalyticsClient(apiKey: string, host: string): AnalyticsClient {
  const loading = import('posthog-react-native')
    .then(
      ({ PostHog }) =>
        new PostHog(apiKey, {
          ...(host ? { host } : {}),
          captureAppLifecycleEvents: true,
          customStorage: keyValueStorage,
          // "Application Opened" carries the link that opened the app, which may be a sign-in link.
          before_send(event) {
            delete event?.properties?.url;
            return event;
          },
        }),
    )
    .catch(() => null);

  return {
    capture(name, properties) {
      loading.then((client) => client?.capture(name, properties)).catch(() => undefined);
    },
  };
}
