import fc from 'fast-check';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow } from '@dev/testing/fixtures/backendEvents';
import { takePhoto } from '@dev/testing/fixtures/photos';

import type { CreateDraft } from '@/domain/create/createDraft';
import { buildInitialDraft } from '@/domain/create/initialDraft';
import { isDraftWorthKeeping } from '@/domain/create/newEventDraft';
import { mapDraftToPublishCapturedMediaInput } from '@/domain/create/publish/capturedMediaInput';
import { isGeneralPostUpdateDraft } from '@/domain/create/publish/postUpdate';

/** Each story is a random series of steps. To test more: `STORIES=100 SEED=7 npx jest publishing.model`. */
const { STORIES = 4, SEED = 1 } = process.env;

const app = setUpApp();
const KINDS = ['post', 'event', 'capture'] as const;
type Kind = (typeof KINDS)[number];

type Attempt = { words: string; visibility: string; told?: 'published' | 'failed' };
/** `capture` is the draft of a capture, which its screen keeps outside of the store. */
type Form = { capture: CreateDraft; isOpen: boolean; sending?: AbortController };

async function openTab() {
  await app.openTab();
  const { retryOnReconnect } = await import('@/core/realtime/reconnection');
  const { useWithdrawalStore } = await import('@/stores/social/useWithdrawalStore');
  const { useCreateFlowStore } = await import('../useCreateFlowStore');
  const { tab } = await import('@dev/testing/fakes/app/otherTabs');
  retryOnReconnect(useWithdrawalStore.getState().resend);
  await useCreateFlowStore.getState().hydrate();
  return {
    tab,
    flow: useCreateFlowStore.getState,
    ...(await import('./sendDraft')),
    ...(await import('./eventDrafts')),
    ...(await import('./postUpdates')),
    ...(await import('./captures')),
    form: null as Form | null,
  };
}

/** Waits until no request is running. */
async function settle() {
  for (let known = -1; known < device.responses.length; await new Promise((done) => setTimeout(done, 15))) {
    known = device.responses.length;
    await Promise.allSettled(device.responses);
  }
}

async function beginStory(kind: Kind) {
  device.storage.clear();
  device.tabs = [];
  device.networkListeners.clear();
  const author = await app.signInNewMember();
  const mediaUrl = URL.createObjectURL(new Blob([await takePhoto()], { type: 'image/jpeg' }));
  const place = {
    date: hoursFromNow(24).slice(0, 10),
    city: 'Austin',
    cityKey: 'austin',
    venueName: 'Zilker Park',
  };
  const attempts: Attempt[] = [];
  const delayed: (() => void)[] = [];
  const copies: (typeof device.storage)[] = [];
  /** The words of drafts that the device may have got back after they were published. */
  const returned = new Set<string>();
  let current = await openTab();
  let other: typeof current | undefined;
  let count = 0;

  const read = (form: Form) => (kind === 'capture' ? form.capture : current.flow().draft);
  function edit(form: Form, patch: Partial<CreateDraft>) {
    // The form can't be edited while it is being sent.
    if (kind !== 'capture') current.flow().updateDraft(patch);
    else if (!form.sending) form.capture = { ...form.capture, ...patch };
  }
  const write = (form: Form) => edit(form, { title: `Words ${++count}`, description: `Words ${count}` });

  async function open(): Promise<Form> {
    if (current.form) return current.form;
    const flow = current.flow();
    await flow.hydrate();
    const capture: CreateDraft = { ...buildInitialDraft(), publishKind: 'pulse_clip', mediaUrl };
    const form: Form = { capture, isOpen: true };
    if (kind === 'event') flow.continueEvent();
    else if (kind === 'post')
      flow.continueDraft({ isOwn: isGeneralPostUpdateDraft, begin: () => ({ publishKind: 'pulse_post' }) });
    else form.capture = flow.takeUnsent(({ publishKind }) => publishKind === 'pulse_clip') ?? capture;
    edit(form, place);
    return (current.form = form);
  }

  async function send(request = '', connection?: (transmit: () => Promise<Response>) => Promise<Response>) {
    const from = current;
    const form = await open();
    if (form.sending) return;
    if (!read(form).description) write(form);
    await settle();
    copies.push(new Map(device.storage));
    const draft = read(form);
    const attempt: Attempt = { words: draft.description, visibility: draft.visibility };
    attempts.push(attempt);
    const { signal } = (form.sending = new AbortController());
    device.interceptions = [];
    if (connection) device.interceptNextRequest(request, connection);

    function publish(...sending: Parameters<Parameters<typeof from.publishDraft>[0]['send']>) {
      const input = mapDraftToPublishCapturedMediaInput(draft);
      if (kind === 'event') return from.publishEventDraft(draft, sending[0]);
      if (!input) return from.publishUpdateAsPerson(draft, ...sending);
      return from.publishCapture({ input, destination: 'scene', mode: 'scene', source: 'pulse' }, ...sending);
    }
    await from.publishDraft({
      draft,
      cancellation: signal,
      isInSight: () => form.isOpen,
      reopen: () => undefined,
      async send(...sending) {
        const result = await publish(...sending);
        if (!signal.aborted) attempt.told = result.ok ? 'published' : 'failed';
        return result;
      },
    });
    if (form.sending?.signal === signal) form.sending = undefined;
    if (attempt.told === 'published' && from.form === form) from.form = null;
  }

  const steps = {
    write: async () => write(await open()),
    'change the audience': async () => {
      const form = await open();
      edit(form, { visibility: read(form).visibility === 'public' ? 'private' : 'public' });
    },
    send: () => send(),
    'send, and lose the answer': async () => {
      await send('rpc/publish', async (transmit) => {
        await transmit();
        app.goOffline();
        throw new TypeError('Network request failed');
      });
      app.goOnline();
    },
    'send on a slow line': () =>
      new Promise<unknown>((resolve) => {
        const { tab } = current;
        const sent = send(kind === 'capture' ? '/object/' : 'rpc/publish', async (transmit) => {
          await new Promise<void>((arrive) => resolve(delayed.push(arrive)));
          const answer = await transmit();
          return tab.isClosed ? new Promise(() => {}) : answer;
        });
        void sent.then(resolve);
      }),
    'what was slow arrives': async () => delayed.shift()?.(),
    'cancel a capture': async () => {
      if (kind !== 'capture') return;
      await steps['send on a slow line']();
      const { form } = current;
      if (!form?.sending) return;
      const attempt = attempts.findLast(({ words }) => words === form.capture.description);
      if (attempt) attempt.told = 'failed';
      form.sending.abort();
      form.sending = undefined;
    },
    leave: async () => {
      if (current.form) current.form.isOpen = false;
      current.form = null;
    },
    reload: async () => {
      current.tab.isClosed = true;
      current = await openTab();
    },
    'go to the other tab': async () => {
      [current, other] = [other ?? (await openTab()), current];
    },
    // For example after a browser crash, because browsers write the storage late, or after restoring a backup.
    'an old copy of the storage comes back': async () => {
      const copy = copies.shift();
      if (!copy) return;
      copies.push(copy);
      for (const { words } of attempts) returned.add(words);
      if (other) other.tab.isClosed = true;
      other = undefined;
      device.storage = new Map(copy);
      await steps.reload();
    },
  };

  async function check() {
    await settle();
    const rows = await app.backend.sql<Pick<Attempt, 'words' | 'visibility'>>(
      `select content_text as words, visibility from pulse_posts where creator_id = $1 and status = 'active'
       union all select caption, visibility from pulse_clips where creator_id = $1 and status = 'active'
       union all select title, visibility from watch_events where created_by = $1 and deleted_at is null`,
      [author.id],
    );
    const stored = rows.map(({ words }) => words).filter((words) => !returned.has(words));
    const pick = ({ words, visibility }: Attempt) => ({ words, visibility });
    const { draft, waiting, sending } = current.flow();
    const offered = [draft, ...waiting].filter(
      (unfinished) =>
        isDraftWorthKeeping(unfinished) &&
        !sending.some((sent) => sent.draft.clientPublishId === unfinished.clientPublishId),
    );
    // Each draft that was reported as published is stored as it was sent. No draft that was reported as failed is
    // stored.
    expect(rows).toEqual(
      expect.arrayContaining(attempts.filter(({ told }) => told === 'published').map(pick)),
    );
    expect(attempts.filter(({ told }) => told !== 'failed').map(pick)).toEqual(expect.arrayContaining(rows));
    expect(rows).toHaveLength(new Set(rows.map((row) => JSON.stringify(row))).size);
    expect(stored).toHaveLength(new Set(stored).size);
    expect(offered.filter(({ description }) => stored.includes(description))).toEqual([]);
  }
  return { steps, check, delayed };
}

type Step = keyof Awaited<ReturnType<typeof beginStory>>['steps'];

async function play(kind: Kind, story: Step[]) {
  const { steps, check, delayed } = await beginStory(kind);
  for (const step of story) {
    await steps[step]();
    await check();
  }
  while (delayed.length > 0) {
    await steps['what was slow arrives']();
    await check();
  }
  await steps.reload();
  await check();
}

async function playStories(kind: Kind, opening: Step[], examples: Step[][] = []) {
  const { steps } = await beginStory(kind);
  const story = fc.array(fc.constantFrom(...(Object.keys(steps) as Step[])), { maxLength: 10, size: 'max' });
  await fc.assert(
    fc.asyncProperty(story, (names) => play(kind, [...opening, ...names])),
    {
      numRuns: Number(STORIES) + examples.length,
      seed: Number(SEED),
      examples: examples.map((names) => [names]),
    },
  );
}

test.each(KINDS)(
  'after any series of steps, each %s is published at most once, and exactly as its author sent it',
  (kind) => playStories(kind, []),
);

test.each(KINDS)(
  'if the device gets back an old copy of its storage, a published %s isn’t replaced, undone or published again',
  (kind) =>
    playStories(
      kind,
      ['send', 'an old copy of the storage comes back'],
      [
        ['write', 'send', 'an old copy of the storage comes back', 'send'],
        ['send, and lose the answer', 'write', 'send'],
      ],
    ),
);
