import { useIsFocused } from 'expo-router';

import { withReadTimeout } from '@/core/backend/readTimeout';
import {
  type ProfessionalHome,
  resolveAuthorizedProfessionalHome,
} from '@/domain/professional/professionalHomes';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchAuthorizedProfessionalHomes } from '@/services/professional/professionalHomes';

import type { ChosenHome } from './useChosenHome';

export type VerifiedWorkspaceState =
  | { status: 'ready'; identity: ProfessionalHome }
  | { status: 'checking' | 'denied' | 'unavailable'; identity: null };

export function useVerifiedProfessionalWorkspace(
  chosen: ChosenHome,
): VerifiedWorkspaceState & { retry: () => void } {
  const { data, error, reload } = useScopedRead(
    `${chosen.role}:${chosen.entityId}`,
    () => withReadTimeout(fetchAuthorizedProfessionalHomes(chosen.role), 'professional_home_timeout'),
    { isInView: useIsFocused() },
  );
  const retry = () => void reload();
  if (error) return { status: 'unavailable', identity: null, retry };
  if (!data) return { status: 'checking', identity: null, retry };

  const identity = resolveAuthorizedProfessionalHome(chosen, data);
  return identity ? { status: 'ready', identity, retry } : { status: 'denied', identity: null, retry };
}
