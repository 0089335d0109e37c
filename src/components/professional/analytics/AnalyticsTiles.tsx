/*
 * Draws an entity's analytics as a fixed set of tiles, each with a function that reads its value
 * from the analytics object.
 */
import type { EntityAnalytics } from '@/domain/professional/entityAnalytics';
import { goingRsvpCount } from '@/domain/professional/organizerDesk';

import { MetricTile, MetricTiles } from './MetricTiles';

/**
 * The order of the keys is the order of the tiles. Each key also names the label and the test id:
 * rsvps gives settings.organizerMode.metric.rsvps and figure-rsvps.
 */
const FIGURES = {
  profileViews: ({ profileViews }) => profileViews,
  followers: ({ followerCount }) => followerCount,
  growth: ({ newFollowers }) => newFollowers,
  views: ({ eventViews }) => eventViews,
  rsvps: ({ rsvpCounts }) => goingRsvpCount(rsvpCounts),
  saves: ({ saves }) => saves,
  ticketClicks: ({ ticketClicks }) => ticketClicks,
  announcements: ({ promoterUpdatesPublished }) => promoterUpdatesPublished,
  updateViews: ({ promoterUpdateViews }) => promoterUpdateViews,
} as const satisfies Record<string, (analytics: EntityAnalytics) => number | null>;

/**
 * The cast is needed because Object.keys returns plain strings.
 */
const NAMES = Object.keys(FIGURES) as (keyof typeof FIGURES)[];

/**
 * Null analytics gives each tile a null value, so the tiles themselves are still drawn.
 */
export function AnalyticsTiles({ analytics }: { analytics: EntityAnalytics | null }) {
  return (
    <MetricTiles>
      {NAMES.map((name) => (
        <MetricTile
          key={name}
          label={`settings.organizerMode.metric.${name}`}
          value={analytics && FIGURES[name](analytics)}
          testID={`figure-${name}`}
        />
      ))}
    </MetricTiles>
  );
}
