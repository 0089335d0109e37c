import { device } from '@dev/testing/device';
import { ANA_ID, BEN_ID, setSignedInUser } from '@dev/testing/session';

import { type BackendResult, createBackendError, createBackendSuccess } from '../backend/result';
import { reloadOnReturn } from '../realtime/foreground';
import { type Change, clearMemberStores, createMemberStore, type MemberStoreTools } from './memberStore';

type Notes = { notes: string[] };
type Answer = BackendResult<Notes>;

const KEY = 'test:notes';
const add =
  (note: string): Change<Notes> =>
  ({ notes }) => ({ notes: [...notes.filter((other) => other !== note), note] });
const holding = (...notes: string[]): Answer => createBackendSuccess({ notes });
const refused = () => createBackendError('SUPABASE_ERROR', 'refused');

/** A store whose backend answers each read and write when the test says so. */
function createNotes() {
  const waiting = new Map<string, (answer: Answer | Promise<Answer>) => void>();
  const ask = (name: string) => new Promise<Answer>((resolve) => void waiting.set(name, resolve));
  const store = createMemberStore<Notes, { tools: MemberStoreTools<Notes> }>({
    feature: 'notes',
    empty: { notes: [] },
    stored: { notes: { key: KEY, isData: (data): data is string[] => Array.isArray(data) } },
    fetch: () => ask('read'),
    actions: (tools) => ({ tools }),
  });
  const { tools } = store.getState();
  return {
    store,
    tools,
    write: (note: string) => tools.attempt({ key: note, change: add(note), write: () => ask(note) }),
    answer: (name: string, answer: Answer | Promise<Answer>) => waiting.get(name)?.(answer),
    shown: () => store.getState().notes,
  };
}

beforeEach(() => {
  device.storage.clear();
  setSignedInUser(ANA_ID);
});

test('changes that are made during a read are kept, and undoing a refused change keeps the other changes', async () => {
  const { tools, write, answer, shown, store } = createNotes();
  const reading = tools.refresh();
  const writes = ['kept', 'lost', 'broken', 'slow'].map(write);
  expect(shown()).toEqual(['kept', 'lost', 'broken', 'slow']);

  answer('kept', holding());
  answer('lost', refused());
  answer('broken', Promise.reject(new Error('crash')));
  await expect(writes[2]).rejects.toThrow('crash');
  answer('read', holding('old'));
  await reading;
  expect(shown()).toEqual(['old', 'kept', 'slow']);
  expect(['slow', 'lost'].map(tools.isUnderWay)).toEqual([true, false]);

  answer('slow', holding());
  await writes[3];
  expect(await tools.refresh({ maxAgeMs: 1000 })).toBeNull();
  const again = tools.refresh();
  answer('read', refused());
  await again;
  expect(store.getState()).toMatchObject({
    notes: ['old', 'kept', 'slow'],
    hydrated: true,
    error: 'refused',
  });

  device.setOnline(false);
  device.setOnline(true);
  answer('read', holding('back'));
  await new Promise(process.nextTick);
  expect(store.getState()).toMatchObject({ notes: ['back'], error: null });
});

test('a return to the app during a read is followed by another read', async () => {
  const { tools, answer, shown } = createNotes();
  reloadOnReturn(tools.get, tools.refresh);
  const answerRead = async (note: string) => {
    answer('read', holding(note));
    await new Promise(process.nextTick);
  };
  void tools.refresh();
  await answerRead('first');

  void tools.refresh();
  device.setAppState('background');
  device.setAppState('active');
  await answerRead('from before the return');
  await answerRead('new');
  expect(shown()).toEqual(['new']);
});

test('the next member never gets data of the previous one, even if a response comes late', async () => {
  const { tools, write, answer, store } = createNotes();
  const reading = tools.refresh();
  const writing = write('hers');
  setSignedInUser(BEN_ID);
  answer('hers', holding());
  answer('read', holding('hers too'));

  expect(await writing).toMatchObject({ error: { code: 'AUTH_SESSION_MISSING' } });
  await reading;
  expect(store.getState()).toMatchObject({ notes: [], hydrated: false, isRefreshing: false });
  expect(device.storage.size).toBe(0);
});

test("the device's copy is shown if the backend fails, and isn't overwritten before it has been read", async () => {
  const earlier = createNotes();
  const first = earlier.tools.refresh();
  earlier.answer('read', holding('stored'));
  await first;

  const { tools, answer, shown, store } = createNotes();
  tools.apply(add('early'));
  const reading = tools.refresh();
  answer('read', refused());
  await reading;
  expect(shown()).toEqual(['stored', 'early']);
  expect(device.storage.get(KEY)).toContain('early');

  clearMemberStores();
  expect(shown()).toEqual([]);
  await store.getState().clearOnLogout();
  expect(device.storage.size).toBe(0);
});

test('the notice about a failed read stays while the store tries again by itself, and disappears when that works', async () => {
  const { tools, answer, store } = createNotes();
  const isFailed = () => store.getState().error !== null;
  const first = tools.refresh();
  answer('read', refused());
  await first;

  const retry = tools.refresh({ keepsError: true });
  expect(isFailed()).toBe(true);
  answer('read', holding('new'));
  await retry;
  expect(isFailed()).toBe(false);
});
