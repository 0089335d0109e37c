type Guard = (proceed: () => void) => boolean;

const RETURN_CHECK_MS = 100;

/**
 * Tells the steps that the member takes in the browser's history, such as Back, from those of the router.
 *
 * A browser reports a step with a "popstate" event, after it has taken the step. The event doesn't say who took the step,
 * or how far it went. So this numbers the entries of the history, and notes where the router goes.
 *
 * Don't use the Navigation API instead. Older browsers don't have it, and Safari says that the router's steps are the
 * member's, and the member's are not.
 */
export function watchHistorySteps(browser: Pick<Window, 'history' | 'addEventListener'>) {
  const { history } = browser;
  const go = history.go.bind(history);
  const pushState = history.pushState.bind(history);
  const replaceState = history.replaceState.bind(history);
  const listeners = new Set<() => void>();
  const guards = new Set<Guard>();

  /** The position of the entry whose screen the app shows. */
  let shown: number = history.state?.position ?? 0;
  let routerStep: { target: number; isOverdue: boolean } | undefined;
  let returning: ReturnType<typeof setTimeout> | undefined;

  history.go = (distance = 0) => {
    routerStep = { target: shown + distance, isOverdue: false };
    go(distance);
  };
  history.pushState = (state, ...rest) => {
    // The router waits only 100 ms for its own step, and then opens the next screen. Firefox can be slower.
    if (routerStep) routerStep.isOverdue = true;
    pushState({ ...state, position: ++shown }, ...rest);
  };
  history.replaceState = (state, ...rest) => replaceState({ ...state, position: shown }, ...rest);
  history.replaceState(history.state, '');

  /** Only an entry that the browser has just added has no position, for example after a change of the address's "#". */
  const readDistance = (): number => (history.state?.position ?? shown + 1) - shown;

  /** Checks the position again later, because the member may have taken another step before the return. */
  function returnToShown(): void {
    clearTimeout(returning);
    const distance = readDistance();
    returning = distance === 0 ? undefined : setTimeout(returnToShown, RETURN_CHECK_MS);
    if (distance !== 0) go(-distance);
  }

  function isStopped(distance: number): boolean {
    const expected = routerStep;
    routerStep = undefined;
    // An overdue step would close the screen that was opened meanwhile.
    if (shown + distance === expected?.target) return expected.isOverdue;
    for (const listener of listeners) listener();
    return [...guards].some((guard) => guard(() => go(distance)));
  }

  browser.addEventListener(
    'popstate',
    (event) => {
      const distance = readDistance();
      const isReturning = returning !== undefined;
      // The distance is also 0 for a step that was undone before the browser reported it.
      if (!isReturning && distance !== 0 && !isStopped(distance)) {
        shown += distance;
        return;
      }
      event.stopImmediatePropagation();
      if (!isReturning || distance === 0) returnToShown();
    },
    { capture: true },
  );

  return {
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    intercept(guard: Guard) {
      guards.add(guard);
      return () => void guards.delete(guard);
    },
  };
}
