import { useEffect, useMemo, useState } from 'react';

import { useAuthSessionStore } from '@/core/session/sessionStore';
import { classifyAccountPersona, formatAccountPersonaBadge } from '@/domain/auth/accountPersona';
import { type PersonaProbe, probeAccountPersona } from '@/services/auth/personaProbe';

/** What kind of account is signed in. Until the backend has answered, its address alone decides. */
export function useAccountPersona() {
  const userId = useAuthSessionStore(({ session }) => (session.isAuthenticated ? session.userId : undefined));
  const email = useAuthSessionStore(({ session }) => session.email);
  const [probe, setProbe] = useState<PersonaProbe | null>(null);

  useEffect(() => {
    if (!userId) return undefined;
    let isWanted = true;
    void probeAccountPersona().then((answer) => isWanted && setProbe(answer));
    return () => {
      isWanted = false;
    };
  }, [userId]);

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
