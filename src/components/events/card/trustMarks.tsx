/*
 * Draws two small marks of trust: a coloured pill whose look and wording both follow from a badge
 * key, and a plain green tick with optional text after it.
 */
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EventTrustBadge as TrustBadge } from '@/domain/events/trust/trustBadgeKeys';

import { CardPill, type CardPillProps } from './CardPill';

const PENDING = { fill: 'warningTint', ink: 'createWarning' } as const;
const PURPLE = { fill: 'createPurpleTint15', ink: 'createPurpleLight' } as const;
const CONFIRMED = { fill: 'successTint', ink: 'neonGreen' } as const;
const OFFICIAL = { fill: 'neonLime', ink: 'v3OnAccent' } as const;

/**
 * The Record type makes the compiler ask for a look for every badge key, so a new key cannot go
 * unstyled. Badges that share a constant differ only in their label.
 */
const LOOKS: Record<TrustBadge, Pick<CardPillProps, 'fill' | 'ink'>> = {
  pending_review: PENDING,
  verification_pending: PENDING,
  user_event: { fill: 'bgSurface', ink: 'textSecondary' },
  community_event: PURPLE,
  community_confirmed: CONFIRMED,
  verified_host: OFFICIAL,
  venue_verified: CONFIRMED,
  partner_spot: PURPLE,
  official_fan_zone: OFFICIAL,
};

/** Check with `isDisplayableEventTrustBadge` whether to show this badge. */
export function EventTrustBadge({ badge }: { badge: TrustBadge }) {
  const { t } = useAppTranslation();
  // The key must also exist in the translations: partner_spot reads
  // events.trustBadges.partner_spot and takes the PURPLE colours.
  return <CardPill label={t(`events.trustBadges.${badge}`)} {...LOOKS[badge]} testID="event-trust-badge" />;
}

interface VerifiedBadgeProps {
  label?: string;
  double?: boolean;
  testID?: string;
}

export function VerifiedBadge({ label, double = false, testID }: VerifiedBadgeProps) {
  return (
    <Text variant="metadata" color="neonGreen" style={{ fontWeight: '600' }} testID={testID}>
      {double ? '✓✓' : '✓'}
      {label && ` ${label}`}
    </Text>
  );
}
