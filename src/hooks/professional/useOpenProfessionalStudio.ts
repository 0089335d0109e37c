import { useRouter } from 'expo-router';

import type { ProfessionalHome } from '@/domain/professional/professionalHomes';
import { pushCreatorStudioOnce } from '@/services/shell/navigation/pushOnce';
import { useActingIdentityStore } from '@/stores/auth/useActingIdentityStore';

export function useOpenProfessionalStudio() {
  const router = useRouter();

  return function openStudio({ entityId, entityType = 'organizer', label }: ProfessionalHome): void {
    const { availableIdentities, setAvailableIdentities, setActiveKey } = useActingIdentityStore.getState();
    const [, ...entities] = availableIdentities;
    setAvailableIdentities([
      ...entities.filter(({ key }) => key !== entityId),
      { kind: 'entity', key: entityId, entityId, entityType, label },
    ]);
    setActiveKey(entityId);
    pushCreatorStudioOnce(() => router.push('/create/manage'));
  };
}
