import { watchHistorySteps } from './historySteps';

const STEP_MS = 20;

/**
 * Takes steps as browsers do: after the call, one by one, and never beyond the first or the last entry. Firefox may report
 * a step so late that it has taken the next one already.
 */
function openPage(entries: unknown[] = [null], start = 0, reportDelay = 0) {
  const events = new EventTarget();
  let index = start;
  const go = (distance = 0) => {
    const target = index + distance;
    setTimeout(() => {
      if (distance === 0 || !(target in entries)) return;
      index = target;
      const report = () => events.dispatchEvent(new Event('popstate'));
      if (reportDelay) setTimeout(report, reportDelay);
      else report();
    }, STEP_MS);
  };
  const history = {
    get state() {
      return entries[index];
    },
    go,
    pushState: (state: unknown) => void entries.splice(++index, Infinity, state),
    replaceState: (state: unknown) => void (entries[index] = state),
  };

  const browser = { history, addEventListener: events.addEventListener.bind(events) };
  const steps = watchHistorySteps(browser as unknown as Window);
  const seen: string[] = [];
  events.addEventListener('popstate', () => seen.push(`router ${index}`));
  steps.subscribe(() => seen.push('overlays close'));
  return {
    steps,
    history,
    entries,
    /** The browser's own buttons don't call the page's `history.go`. */
    step: go,
    async settle() {
      await jest.advanceTimersByTimeAsync(1000);
      return { index, seen: seen.splice(0) };
    },
  };
}

function openScreens(count: number, reportDelay?: number) {
  const page = openPage([null], 0, reportDelay);
  for (let id = 1; id < count; id++) page.history.pushState({ id });
  return page;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('reports the member’s steps, but not those of the router', async () => {
  const { step, history, settle } = openScreens(4);
  step(-1);
  expect(await settle()).toEqual({ index: 2, seen: ['overlays close', 'router 2'] });
  history.go(-1);
  expect(await settle()).toEqual({ index: 1, seen: ['router 1'] });
  step(2);
  expect(await settle()).toEqual({ index: 3, seen: ['overlays close', 'router 3'] });
});

it.each([-1, -2, 1])('a form can stop a step by %i, and let it continue later', async (distance) => {
  const { steps, step, history, settle } = openScreens(5);
  history.go(-1);
  await settle();

  const questions: (() => void)[] = [];
  const release = steps.intercept((proceed) => questions.push(proceed) > 0);
  step(distance);
  expect(await settle()).toEqual({ index: 3, seen: ['overlays close'] });

  release();
  questions[0]?.();
  expect(await settle()).toMatchObject({ index: 3 + distance, seen: ['overlays close', expect.any(String)] });
  expect(questions).toHaveLength(1);
});

it.each([0, 30])('a form stays open when Back is pressed twice (reported after %i ms)', async (delay) => {
  const { steps, step, history, settle } = openScreens(6, delay);
  history.go(-2);
  await settle();

  const questions: (() => void)[] = [];
  const release = steps.intercept((proceed) => questions.push(proceed) > 0);
  step(-1);
  await jest.advanceTimersByTimeAsync(25);
  step(-1);
  expect(await settle()).toMatchObject({ index: 3 });

  release();
  questions.at(-1)?.();
  expect((await settle()).index).toBeLessThan(3);
});

it('the router may close a form', async () => {
  const { steps, history, settle } = openScreens(3);
  steps.intercept(() => true);
  history.go(-1);
  expect(await settle()).toEqual({ index: 1, seen: ['router 1'] });
});

it('a screen stays open if the router opened it before the browser had taken the router’s step back', async () => {
  const { history, settle } = openScreens(3);
  history.go(-1);
  history.pushState({ id: 'event' });
  expect(await settle()).toEqual({ index: 3, seen: [] });
  expect(history.state).toMatchObject({ id: 'event' });
});

it('knows the way back after the page was loaded again, and after the address got a new "#"', async () => {
  const { entries } = openScreens(4);
  const { steps, step, history, settle } = openPage(entries, 2);
  steps.intercept(() => true);
  step(-2);
  expect(await settle()).toMatchObject({ index: 2 });

  entries.splice(3, Infinity, null);
  step(1);
  expect(await settle()).toMatchObject({ index: 2 });
  expect(history.state).toMatchObject({ id: 2 });
});
