import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatCount } from '@/core/format/counts';
import type { TrustedDisplayCounts } from '@/domain/events/trust/trustedCounts';

import { useTextShadow } from './cardStyles';

const SEGMENTS = [
  { kind: 'going', sign: '🔥\u00a0', color: 'textSecondary' },
  { kind: 'maybe', sign: '', color: 'v3TextMuted' },
  { kind: 'hereNow', sign: '🟢\u00a0', color: 'neonGreen' },
] as const;

export function CrowdIndicator({
  compact = false,
  ...counts
}: Partial<TrustedDisplayCounts> & { compact?: boolean }) {
  const { t } = useAppTranslation();
  const shadow = useTextShadow();
  const segments = SEGMENTS.map((segment) => ({ ...segment, count: counts[segment.kind] ?? 0 })).filter(
    ({ count }) => count > 0,
  );
  if (segments.length === 0) return null;

  return (
    <Text variant="metadata" numberOfLines={2} style={[shadow, compact && { fontSize: 11 }]}>
      {segments.map(({ kind, sign, color, count }, index) => (
        <Text key={kind} color={color}>
          {index > 0 && ' • '}
          {sign}
          {t(`eventCard.crowd.${kind}`, { count, people: formatCount(count) })}
        </Text>
      ))}
    </Text>
  );
}
