import { useEffect } from 'react';

import type { ProfessionalHomeSelection } from '@/domain/professional/professionalHomes';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useProfessionalHomePreferenceStore } from '@/stores/professional/useProfessionalHomePreferenceStore';

export type ChosenHome = Exclude<ProfessionalHomeSelection, { role: 'personal' }>;

/** Null for the personal home, and undefined until the choice is loaded. */
export function useChosenHome(): ChosenHome | null | undefined {
  const ownerId = useSessionOwnerId();
  const isKnown = useProfessionalHomePreferenceStore(
    (store) => ownerId === null || (store.hydrated && store.ownerId === ownerId),
  );
  const selection = useProfessionalHomePreferenceStore((store) => store.selection);
  const hydrateForOwner = useProfessionalHomePreferenceStore((store) => store.hydrateForOwner);

  useEffect(() => {
    if (!isKnown) void hydrateForOwner(ownerId);
  }, [isKnown, ownerId, hydrateForOwner]);

  if (!isKnown) return undefined;
  return ownerId === null || selection === null || selection.role === 'personal' ? null : selection;
}
