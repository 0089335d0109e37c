import { type ComponentType, createElement, type ReactNode, useEffect, useState } from 'react';

import { Screen } from '@design/layout/Screen';
import { LoadingState } from '@design/states/LoadingState';

import type * as laterScreens from './laterScreens';

type LaterScreens = typeof laterScreens;

let loaded: LaterScreens | undefined;

/** A load that failed is tried afresh by the next call. */
export async function loadLaterScreens(): Promise<LaterScreens> {
  loaded = await import('./laterScreens');
  return loaded;
}

// Not `lazy`, which remembers a failure for good, and holds its fallback on screen even when the script is at hand.
function useLaterScreens(): LaterScreens | undefined {
  const [screens, setScreens] = useState(loaded);
  const [failure, setFailure] = useState<{ error: unknown }>();

  useEffect(() => {
    if (!screens) loadLaterScreens().then(setScreens, (error: unknown) => setFailure({ error }));
  }, [screens]);

  if (failure) throw failure.error;
  return screens;
}

function WaitingScreen() {
  return (
    <Screen scroll={false}>
      <LoadingState variant="spinner" />
    </Screen>
  );
}

/** One of `laterScreens`. If their script cannot be loaded, the nearest error boundary offers to try again. */
export function lazyScreen<Props extends object>(
  pick: (screens: LaterScreens) => ComponentType<Props>,
  waiting: ReactNode = <WaitingScreen />,
) {
  return function LazyScreen(props: Props) {
    const screens = useLaterScreens();
    return screens ? createElement(pick(screens), props) : waiting;
  };
}
