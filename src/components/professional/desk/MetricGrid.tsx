import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { OrganizerPrivateDesk } from '@/domain/professional/organizerDesk';
import type { OrganizerModeModel } from '@/hooks/professional/useOrganizerMode';

import { MetricTile, MetricTiles } from '../analytics/MetricTiles';

const METRICS = [
  { field: 'rsvps', label: 'rsvps', isCompact: true },
  { field: 'saves', label: 'saves' },
  { field: 'ticketClicks', label: 'ticketClicks', isCompact: true },
  { field: 'views', label: 'views' },
  { field: 'audienceGrowth', label: 'growth' },
  { field: 'followers', label: 'followers', isCompact: true },
  { field: 'announcements', label: 'announcements' },
  { field: 'eventCount', label: 'events', isCompact: true },
] as const satisfies readonly { field: keyof OrganizerPrivateDesk; label: string; isCompact?: boolean }[];

interface MetricGridProps {
  model: OrganizerModeModel;
  compact?: boolean;
}

export function MetricGrid({ model: { desk, data }, compact = false }: MetricGridProps) {
  const { t } = useAppTranslation();
  const isNew = desk !== null && METRICS.every(({ field }) => desk[field] === 0);
  const metrics = compact ? METRICS.filter((metric) => 'isCompact' in metric) : METRICS;

  return (
    <>
      <InlineError message={data?.analyticsError} />
      <Text variant="supporting" color="v3TextMuted">
        {t('settings.organizerMode.privateCaption')}
      </Text>
      {isNew && (
        <EmptyState
          variant="card"
          icon="bar-chart-outline"
          title={t('settings.organizerMode.emptyMetricsExplainer')}
        />
      )}
      {!(isNew && compact) && (
        <MetricTiles>
          {metrics.map(({ field, label }) => (
            <MetricTile
              key={field}
              label={`settings.organizerMode.metric.${label}`}
              value={desk?.[field]}
              testID={`desk-metric-${label}`}
            />
          ))}
        </MetricTiles>
      )}
    </>
  );
}
