/*
 * Renders one claim or access request as a list row with a coloured badge for its status.
 */
import { Badge, type BadgeTone } from '@design/surfaces/Badge';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isKeyOf } from '@/core/values/read';
import type { ProfessionalClaim } from '@/hooks/professional/useProfessionalClaims';

/**
 * Also serves as the list of known statuses, since its keys are what a claim's status is checked
 * against. A new key needs a matching label under professionalProfiles.status.
 */
const TONES = {
  pending: 'warning',
  verified: 'success',
  approved: 'success',
  rejected: 'danger',
} as const satisfies Record<string, BadgeTone>;

export function ClaimRow({ claim: { name, kind, status } }: { claim: ProfessionalClaim }) {
  const { t } = useAppTranslation();
  // An unknown status is shown as pending, with the warning tone, so both the tone and the label
  // lookup get a known key.
  const standing = isKeyOf(TONES, status) ? status : 'pending';

  return (
    <ListRow
      icon={kind === 'access' ? 'key-outline' : 'document-text-outline'}
      title={name ?? t('professionalProfiles.unnamed')}
      subtitle={t(`professionalProfiles.${kind}Request`)}
      trailing={<Badge tone={TONES[standing]} label={t(`professionalProfiles.status.${standing}`)} />}
      numberOfLines={2}
    />
  );
}
