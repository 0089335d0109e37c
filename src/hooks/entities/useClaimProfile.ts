import { useRouter } from 'expo-router';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { alertFailure } from '@/core/backend/alertFailure';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import { fillAddress } from '@/domain/shell/routeHref';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useReloadOnReturn } from '@/hooks/reads/useReloadOnReturn';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import {
  claimPublicEntityProfile,
  fetchMyVenueClaimStatus,
  isCuratorEntityType,
  isEditableProfessionalEntityType,
} from '@/services/professional/entityClaims';

export function useClaimProfile({ id, entityType, name, isClaimed, isActive }: PublicEntity) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();
  const { attempt } = useSingleAttempt<string>();
  const isClaimable = isEditableProfessionalEntityType(entityType) && !isClaimed && isActive;
  const memberId = useSessionOwnerId();
  const { data: claim, reload } = useScopedRead(isClaimable && memberId ? id : null, () =>
    fetchMyVenueClaimStatus(id),
  );
  useReloadOnReturn(reload);

  function claimProfile() {
    const pathname = '/entity/[type]/[key]/claim';
    const params = { type: entityType, key: id, name };
    void requireAuthAction(
      async () => {
        if (entityType === 'venue') {
          router.push({ pathname, params });
          return;
        }
        await attempt(id, async () => {
          const result = await claimPublicEntityProfile(id, entityType);
          if (result.ok) await reload();
          else alertFailure(t('entityProfile.claimFailedTitle'), result.error);
        });
      },
      {
        actionType: 'claim_venue',
        targetId: id,
        payload: { entityType },
        opens: entityType === 'venue' ? fillAddress(pathname, params) : undefined,
        title: t('entityProfile.claim.signInTitle'),
        message: t(
          isCuratorEntityType(entityType)
            ? 'entityProfile.claim.signInMessageCurator'
            : 'entityProfile.claim.signInMessage',
        ),
      },
    );
  }

  return {
    isClaimable,
    isPending: claim?.status === 'pending',
    claimProfile,
  };
}
