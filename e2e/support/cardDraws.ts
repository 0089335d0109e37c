import { expect, type Page, type Request } from '@playwright/test';

interface Fiber {
  child: Fiber | null;
  sibling: Fiber | null;
  /** Its previous version; null when it is drawn for the first time. */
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
 * Listens to React as its developer tools do. Call it before the app loads. `takeDraws` gives the titles of the event
 * cards, and the names of the people's rows, drawn again since it was last called. `settle` waits until everything
 * that the page asked for has come, and is drawn.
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
    // What React puts off is drawn before the page is idle. Reports arrive in order, so then none is under way.
    await page.evaluate(() => new Promise<void>((resolve) => requestIdleCallback(() => resolve())));
    const drawn = [...new Set(titles)];
    titles = [];
    return drawn;
  }

  async function settle() {
    const countWaits = async () => underWay.size + (await takeDraws()).length + underWay.size;
    await expect.poll(countWaits, { intervals: [500] }).toBe(0);
  }
  return { takeDraws, settle };
}
