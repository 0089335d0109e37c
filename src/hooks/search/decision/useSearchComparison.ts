import { useState } from 'react';

import {
  resolveScopedSearchComparisonIds,
  resolveSearchComparisonEvents,
  type SearchComparisonSelection,
  toggleSearchComparisonSelection,
} from '@/domain/search/results/comparison';
import type { EventSearchResult } from '@/domain/search/searchResult';

type Step = 'off' | 'picking' | 'on';

export function useSearchComparison(scope: string, events: readonly EventSearchResult[]) {
  const [reached, setReached] = useState<{ scope: string; step: Step }>({ scope, step: 'off' });
  const [selection, setSelection] = useState<SearchComparisonSelection | null>(null);
  const step = reached.scope === scope ? reached.step : 'off';
  const selectedIds = resolveScopedSearchComparisonIds(selection, scope);
  const compared = resolveSearchComparisonEvents(selectedIds, events);

  return {
    selectedIds,
    compared,
    isPicking: step === 'picking',
    isComparing: step === 'on' && compared.length > 0,
    isOff: step === 'off',
    pick: () => setReached({ scope, step: 'picking' }),
    compare: () => setReached({ scope, step: 'on' }),
    end: () => setReached({ scope, step: 'off' }),
    toggle: (id: string) =>
      setSelection({ scope, eventIds: toggleSearchComparisonSelection(selectedIds, id, events) }),
  };
}
