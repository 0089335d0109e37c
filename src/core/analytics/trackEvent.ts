import { analyticsSettings } from '@config/analytics';
import { featureFlags } from '@config/featureFlags';

import {
  type AnalyticsClient,
  type AnalyticsProperties,
  type AnalyticsValue,
  createAnalyticsClient,
} from '@/platform/network/analytics';

import { PRIVATE_KEYS } from '../telemetry/privateKeys';
import { nowIso } from '../time/instants';

export type AnalyticsInput = Record<string, AnalyticsValue | undefined>;
export type AnalyticsEnvelope = { name: string; props?: AnalyticsProperties; timestamp: string };

const MAX_TEXT_LENGTH = 120;

/** The names of properties that may contain secrets, locations or texts of a member. */
const BLOCKED_KEYS = new Set([
  ...PRIVATE_KEYS,
  'address',
  'street',
  'venueaddress',
  'venuename',
  'title',
  'description',
  'message',
  'body',
  'name',
  'username',
  'displayname',
  'searchquery',
  'query',
  'notificationbody',
  'sharemessage',
  'intenttitle',
  'intentmessage',
  'payload',
]);

let client: AnalyticsClient | null | undefined;

export function getPosthogClient(): AnalyticsClient | null {
  if (client === undefined) {
    const { posthogApiKey, posthogHost } = analyticsSettings;
    client =
      featureFlags.enableAnalytics && posthogApiKey
        ? createAnalyticsClient(posthogApiKey, posthogHost)
        : null;
  }
  return client;
}

export function sanitizeAnalyticsProps(props: AnalyticsInput): AnalyticsProperties {
  const sanitized: AnalyticsProperties = {};
  for (const [key, value] of Object.entries(props)) {
    if (value === undefined || BLOCKED_KEYS.has(key.toLowerCase())) continue;
    sanitized[key] = typeof value === 'string' && value.length > MAX_TEXT_LENGTH ? '[truncated]' : value;
  }
  return sanitized;
}

export function captureAnalyticsEnvelope({ name, props, timestamp }: AnalyticsEnvelope): void {
  getPosthogClient()?.capture(name, { ...props, event_timestamp: timestamp });
}

export function trackEvent(name: string, props?: AnalyticsInput): void {
  captureAnalyticsEnvelope({ name, props: props && sanitizeAnalyticsProps(props), timestamp: nowIso() });
}
