import { useState } from 'react';

import { useRequireAuthAction, type ProtectedActionOptions } from '@/hooks/auth/useRequireAuthAction';

import { type SearchDecisionScope, useSearchDecisionScope } from './useSearchDecisionScope';

export function useScopedOutcome<Outcome>(eventId: string | null, atRest: Outcome) {
  const { scope, begin } = useSearchDecisionScope(eventId);
  const { requireAuthAction } = useRequireAuthAction();
  const [held, setHeld] = useState<{ scope: SearchDecisionScope; outcome: Outcome }>();
  const show = (outcome: Outcome) => setHeld({ scope, outcome });

  async function run(
    options: ProtectedActionOptions,
    { pending, failed }: { pending: Outcome; failed: Outcome },
    write: () => Promise<Outcome>,
  ) {
    const ticket = begin();
    if (!ticket) return;
    const showIfCurrent = (outcome: Outcome) => ticket.isCurrent() && show(outcome);

    try {
      await requireAuthAction(async () => {
        if (!ticket.isCurrent()) return;
        if (!scope.ownerId) return show(failed);
        show(pending);
        showIfCurrent(await write());
      }, options);
    } catch {
      showIfCurrent(failed);
    } finally {
      ticket.finish();
    }
  }

  return { outcome: held?.scope === scope ? held.outcome : atRest, show, run };
}
