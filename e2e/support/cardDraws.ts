import { expect, type Page, type Request } from '@playwright/test';

interface Fiber {
  child: Fiber | null;
  sibling: Fiber | null;
  /** The previous version. Null if the component is rendered for the first time. */
  alternate: Fiber | null;
  memoizedProps: Partial<{
    event: { title: string };
    preferences: object;
    subjectType: string;
    displayName: string;
    children: unknown;
  }> | null;
}

/**
 * Watches React's renders like its developer tools. Call this before the app loads.
 * - `takeDraws` returns the titles of event cards and the names in people's rows that were rendered again since the
 *   last call. First renders don't count.
 * - `settle` waits until all requests of the page have finished and their results are rendered.
 */
export async function watchCardDraws(page: Page) {
  let titles: string[] = [];
  const underWay = new Set<Request>();
  page.on('request', (request) => underWay.add(request));
  page.on('requestfinished', (request) => underWay.delete(request));
  page.on('requestfailed', (request) => underWay.delete(request));
  await page.exposeFunction('reportCardDraw', (title: string) => titles.push(title));
  await page.addInitScript(() => {
    const drawnProps = new WeakSet<object>();
    function visit(first: Fiber | null) {
      for (let fiber = first; fiber; fiber = fiber.sibling) {
        const props = fiber.memoizedProps;
        const row = props?.subjectType && props.children && props.displayName;
        const name = row || (props?.preferences && props.event?.title);
        if (props && name && !drawnProps.has(props)) {
          if (fiber.alternate) Reflect.get(globalThis, 'reportCardDraw')(name);
          drawnProps.add(props);
        }
        visit(fiber.child);
      }
    }
    Reflect.set(globalThis, '__REACT_DEVTOOLS_GLOBAL_HOOK__', {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot: (_: number, root: { current: Fiber }) => visit(root.current),
    });
  });

  async function takeDraws() {
    // React finishes postponed renders before the page is idle. All reports have arrived by then, because they arrive
    // in order.
    await page.evaluate(() => new Promise<void>((resolve) => requestIdleCallback(() => resolve())));
    const drawn = [...new Set(titles)];
    titles = [];
    return drawn;
  }

  async function settle() {
    // Count the requests before and after, because a render can start new ones.
    const countWaits = async () => underWay.size + (await takeDraws()).length + underWay.size;
    await expect.poll(countWaits, { intervals: [500] }).toBe(0);
  }
  return { takeDraws, settle };
}
