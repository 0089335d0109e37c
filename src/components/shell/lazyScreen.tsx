import { type ComponentType, lazy, Suspense } from 'react';

import { Screen } from '@design/layout/Screen';
import { LoadingState } from '@design/states/LoadingState';

/** For a screen with heavy code of its own, which start-up should not have to load. */
export function lazyScreen(load: () => Promise<ComponentType>) {
  const Loaded = lazy(async () => ({ default: await load() }));
  const waiting = (
    <Screen scroll={false}>
      <LoadingState variant="spinner" />
    </Screen>
  );

  return function LazyScreen() {
    return (
      <Suspense fallback={waiting}>
        <Loaded />
      </Suspense>
    );
  };
}
