import { useState } from 'react';

import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { addToCuratedList, type CuratedItem } from '@/services/curated/curatedItemWrites';

import { invalidateCuratedListDetail } from './useCuratedListDetail';

export type ListPick = { id: string; title: string; note?: string | null };
type Outcome = { added: number; refused: readonly ListPick[] };

export function useListAdder(listId: string, kind: CuratedItem['kind'], listedIds: readonly string[]) {
  const [picks, setPicks] = useState<ListPick[]>([]);
  const [added, setAdded] = useState<string[]>([]);
  const [outcome, setOutcome] = useState<Outcome>();
  const { running, attempt } = useSingleAttempt<'add'>();
  // The list now contains the added items itself, so stop tracking them.
  if (listedIds.some((id) => added.includes(id))) setAdded([]);
  const isListed = (id: string) => listedIds.includes(id) || added.includes(id);
  const pending = picks.filter(({ id }) => !isListed(id));
  // The list may contain an item whose response got lost. Such an item was added, so it no longer counts as refused.
  const refused = outcome?.refused.filter(({ id }) => !isListed(id)) ?? [];
  if (outcome && refused.length < outcome.refused.length)
    setOutcome({ added: outcome.added + outcome.refused.length - refused.length, refused });

  function toggle(pick: ListPick) {
    setOutcome(undefined);
    setPicks((held) =>
      held.some(({ id }) => id === pick.id) ? held.filter(({ id }) => id !== pick.id) : [...held, pick],
    );
  }

  const add = () =>
    attempt('add', async () => {
      setOutcome(undefined);
      const failed: ListPick[] = [];
      // Add the items one after another, because each one is placed after the list's last item.
      for (const pick of pending) {
        const result = await addToCuratedList(listId, { kind, id: pick.id });
        if (!result.ok) failed.push(pick);
      }
      const accepted = pending.filter((pick) => !failed.includes(pick));
      setPicks(failed);
      setAdded((held) => [...held, ...accepted.map(({ id }) => id)]);
      setOutcome({ added: accepted.length, refused: failed });
      invalidateCuratedListDetail(listId);
    });

  return {
    kind,
    pending,
    outcome,
    isAdding: running !== null,
    isListed,
    isPicked: (id: string) => isListed(id) || picks.some((pick) => pick.id === id),
    toggle,
    dismissOutcome: () => setOutcome(undefined),
    pick: (found: readonly ListPick[]) =>
      setPicks((held) => [...held, ...found.filter(({ id }) => !held.some((one) => one.id === id))]),
    add: () => void add(),
  };
}
