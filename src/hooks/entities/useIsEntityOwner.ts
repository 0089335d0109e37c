import type { PublicEntity } from '@/domain/entities/publicEntity';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';

export function useIsEntityOwner({ claimedByUserId }: Pick<PublicEntity, 'claimedByUserId'>): boolean {
  const viewerId = useSessionOwnerId();
  return viewerId !== null && viewerId === claimedByUserId;
}
