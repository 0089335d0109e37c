import { useEffect, useState } from 'react';

import { lazyProfessionalScreen, lazyScreen } from '@/components/shell/lazyScreen';
import { SECOND_MS } from '@/core/time/durations';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useChosenHome } from '@/hooks/professional/useChosenHome';
import { runAfterEventsReady } from '@/services/home/homeTabTiming';
import { useProfessionalHomePreferenceStore } from '@/stores/professional/useProfessionalHomePreferenceStore';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { HomeScreen } from './HomeScreen';

const ProfessionalWorkspace = lazyProfessionalScreen((screens) => screens.ProfessionalWorkspace);
const ProfessionalHomeAction = lazyScreen((screens) => screens.ProfessionalHomeAction, null);

const CHECK_DELAY_MS = 2 * SECOND_MS;

/** Checks for a professional home only after the feed has loaded, so that the check doesn't slow down the feed. */
function WorkAction({ delayMs }: { delayMs: number }) {
  const [isFeedUp, setFeedUp] = useState(false);
  useEffect(() => runAfterEventsReady(delayMs, () => setFeedUp(true)), [delayMs]);
  return isFeedUp && <ProfessionalHomeAction />;
}

/**
 * When another screen opens one of home's views or its search, the ordinary home is shown instead of the workspace.
 */
export function HomeTab() {
  const ownerId = useSessionOwnerId();
  const chosen = useChosenHome();
  const isExploring = useProfessionalHomePreferenceStore((store) => store.isExploring);
  const setExploring = useProfessionalHomePreferenceStore((store) => store.setExploring);
  const isAskedFor = useHomeNavigationStore(
    (store) => store.pendingView !== null || store.pendingSearchOpen || store.pendingSearchContext !== null,
  );

  useEffect(() => {
    if (chosen && isAskedFor) setExploring(true);
  }, [chosen, isAskedFor, setExploring]);

  // The device's storage returns the choice within moments. Draw nothing until then. Otherwise, the ordinary
  // home could appear briefly before the workspace.
  if (chosen === undefined) return null;
  if (chosen && !isExploring) return <ProfessionalWorkspace chosen={chosen} view="home" />;
  return <HomeScreen professionalAction={ownerId && <WorkAction delayMs={chosen ? 0 : CHECK_DELAY_MS} />} />;
}
