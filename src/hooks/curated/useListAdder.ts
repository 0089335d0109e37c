import { useState } from 'react';

import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { addToCuratedList, type CuratedItem } from '@/services/curated/curatedListWrites';

import { invalidateCuratedListDetail } from './useCuratedListDetail';

export type Pick = { id: string; title: string; note?: string | null };
type Outcome = { added: number; failed: number };

/** Collects what a curator ticks, and adds it to the list in that order. What was refused stays ticked. */
export function useListAdder(listId: string, kind: CuratedItem['kind'], listedIds: readonly string[]) {
  const [picks, setPicks] = useState<Pick[]>([]);
  const [outcome, setOutcome] = useState<Outcome>();
  const { running, attempt } = useSingleAttempt<'add'>();
  const pending = picks.filter(({ id }) => !listedIds.includes(id));

  function toggle(pick: Pick) {
    setOutcome(undefined);
    setPicks((held) =>
      held.some(({ id }) => id === pick.id) ? held.filter(({ id }) => id !== pick.id) : [...held, pick],
    );
  }

  const add = () =>
    attempt('add', async () => {
      setOutcome(undefined);
      const refused: Pick[] = [];
      // One after another, since each takes the place after the last.
      for (const pick of pending) {
        const result = await addToCuratedList(listId, { kind, id: pick.id });
        if (!result.ok) refused.push(pick);
      }
      setPicks(refused);
      setOutcome({ added: pending.length - refused.length, failed: refused.length });
      if (refused.length < pending.length) invalidateCuratedListDetail(listId);
    });

  return {
    pending,
    outcome,
    isAdding: running !== null,
    isPicked: (id: string) => listedIds.includes(id) || picks.some((pick) => pick.id === id),
    toggle,
    dismissOutcome: () => setOutcome(undefined),
    /** Ticks without ever unticking. */
    pick: (found: readonly Pick[]) =>
      setPicks((held) => [...held, ...found.filter(({ id }) => !held.some((one) => one.id === id))]),
    add: () => void add(),
  };
}
