/*
 * Turns an event status into a coloured, translated badge by looking it up in one table.
 */
import { Badge, type BadgeTone } from '@design/surfaces/Badge';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isKeyOf } from '@/core/values/read';

/**
 * Shared by three statuses, so that they can't drift apart in tone or text.
 */
const LIVE = { tone: 'success', label: 'live' } as const;

/**
 * `satisfies` checks each tone but keeps the literal labels, from which the translation keys below
 * are built.
 */
const LOOKS = {
  live: LIVE,
  active: LIVE,
  happening: LIVE,
  starting_soon: { tone: 'success', label: 'startingSoon' },
  draft: { tone: 'warning', label: 'draft' },
  needs_review: { tone: 'warning', label: 'needsReview' },
  refused: { tone: 'danger', label: 'rejected' },
  removed: { tone: 'danger', label: 'removed' },
  merged: { tone: 'neutral', label: 'merged' },
  cancelled: { tone: 'danger', label: 'cancelled' },
  postponed: { tone: 'warning', label: 'postponed' },
  sold_out: { tone: 'neutral', label: 'soldOut' },
  full: { tone: 'neutral', label: 'full' },
  ended: { tone: 'neutral', label: 'ended' },
  published: { tone: 'neutral', label: 'published' },
  scheduled: { tone: 'neutral', label: 'scheduled' },
} as const satisfies Record<string, { tone: BadgeTone; label: string }>;

export function StatusBadge({ status }: { status: string }) {
  const { t } = useAppTranslation();
  // An unknown status is shown as its raw text in a neutral tone, without a translation or a test
  // id.
  if (!isKeyOf(LOOKS, status)) return <Badge tone="neutral" label={status} />;
  const { tone, label } = LOOKS[status];
  return <Badge tone={tone} label={t(`create.statusBadge.${label}`)} testID={`event-status-${status}`} />;
}
