/*
 * Shows a set's state at a given time as a coloured badge, or nothing while it is merely upcoming.
 */
import { Badge } from '@design/surfaces/Badge';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { FestivalSession } from '@/domain/festivals/festivalSession';
import { remainingMinutes, resolveFestivalSessionLifecycle } from '@/domain/festivals/scheduleRules';

/**
 * These keys also end the translation keys under festivalHub.status, so both must change together.
 */
const TONES = {
  live: 'live',
  starting_soon: 'accent',
  ended: 'neutral',
  moved: 'warning',
  postponed: 'warning',
  cancelled: 'danger',
} as const;

export function SessionStatusBadge({ session, nowMs }: { session: FestivalSession; nowMs: number }) {
  const { t } = useAppTranslation();
  const lifecycle = resolveFestivalSessionLifecycle(session, nowMs);
  // Also narrows the type: "upcoming" has no tone in the table above.
  if (lifecycle === 'upcoming') return null;

  return (
    <Badge
      tone={TONES[lifecycle]}
      label={t(`festivalHub.status.${lifecycle}`, { minutes: remainingMinutes(session.startsAt, nowMs) })}
    />
  );
}
