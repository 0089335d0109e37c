import { useMemo } from 'react';

import { useAuthSessionStore } from '@/core/session/sessionStore';
import { classifyAccountPersona, formatAccountPersonaBadge } from '@/domain/auth/accountPersona';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { probeAccountPersona } from '@/services/auth/personaProbe';

export function useAccountPersona() {
  const userId = useAuthSessionStore(({ session }) => (session.isAuthenticated ? session.userId : undefined));
  const email = useAuthSessionStore(({ session }) => session.email);
  const { value: probe } = useScopedValue(userId ?? null, probeAccountPersona);

  return useMemo(() => {
    const ownProbe = probe?.userId === userId ? probe : null;
    const evidence = { ...ownProbe, email, isAuthenticated: userId !== undefined };
    const state = classifyAccountPersona(evidence);
    return {
      ...state,
      profileOpsRole: ownProbe?.profilePersona ?? null,
      badgeLabel: formatAccountPersonaBadge(state.persona, evidence),
    };
  }, [email, probe, userId]);
}
