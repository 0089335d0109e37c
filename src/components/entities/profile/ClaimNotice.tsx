import { Notice } from '@design/states/Notice';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { PublicEntity } from '@/domain/entities/publicEntity';
import { useClaimProfile } from '@/hooks/entities/useClaimProfile';

export function ClaimNotice({ entity }: { entity: PublicEntity }) {
  const { t } = useAppTranslation();
  const claim = useClaimProfile(entity);
  if (claim.isPending)
    return (
      <Notice
        tone="info"
        title={t('entityProfile.claim.pendingTitle')}
        message={t('entityProfile.claim.pendingBody')}
        testID="entity-claim-pending"
      />
    );
  if (!claim.isClaimable) return null;

  return (
    <Notice
      tone="info"
      message={t('entityProfile.claim.prompt')}
      actionLabel={t('common.claim')}
      onAction={claim.claimProfile}
      testID="entity-claim"
    />
  );
}
