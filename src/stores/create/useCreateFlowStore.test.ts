import { device } from '@dev/testing/device';
import { ANA_ID, BEN_ID, setSignedInUser } from '@dev/testing/session';

import type { CreateDraft } from '@/domain/create/createDraft';
import { selectUnfinishedEvent } from '@/domain/create/createFlow';
import type { ManagedEvent } from '@/domain/create/managedEvent';

import { useCreateFlowStore } from './useCreateFlowStore';

const flow = () => useCreateFlowStore.getState();
const unfinishedTitle = () => selectUnfinishedEvent(flow())?.title;

async function signIn(userId: string) {
  setSignedInUser(userId);
  await flow().hydrate();
}

const publishCurrent = () => flow().endSending(flow().beginSending(flow().draft), true);

/** Resets the store to the data on the device, as after a restart. */
async function returnLater() {
  await new Promise(setImmediate);
  setSignedInUser(null);
  await signIn(ANA_ID);
}

const worldCupEvent: ManagedEvent = {
  id: 'server_1',
  backendEventId: 'e1e1e1e1-0000-4000-8000-000000000001',
  title: 'Final at the pier',
  category: 'watch_party',
  vibeTags: ['loud crowd'],
  imageUrl: 'https://pictures.test/pier.jpg',
  coverAttribution: { provider: 'pexels', creatorName: 'Ana' },
  venueName: 'Pier 9',
  city: 'Los Angeles',
  cityKey: 'los-angeles',
  startTime: '2026-06-12T05:00:00.000Z',
  endTime: '2026-06-12T08:00:00.000Z',
  status: 'scheduled',
  visibility: 'public',
  worldCupCreateActionId: 'watch_party',
  worldCupTeamCode: 'USA',
};

beforeEach(async () => {
  device.storage.clear();
  setSignedInUser(null);
  await signIn(ANA_ID);
});

test('an unfinished new event is kept during an edit, a capture and a restart, and is hidden from other members', async () => {
  flow().updateDraft({ title: 'Rooftop' });
  flow().beginCreateCanvas('EDIT_PUBLISHED', worldCupEvent);
  flow().beginDraft({ publishKind: 'pulse_clip', title: 'Clip' });
  expect([flow().draft.title, unfinishedTitle()]).toEqual(['Clip', 'Rooftop']);

  await returnLater();
  expect([flow().draft.title, unfinishedTitle()]).toEqual(['Clip', 'Rooftop']);
  publishCurrent();
  flow().resumeUnfinishedEvent();
  expect(flow()).toMatchObject({ draft: { title: 'Rooftop', canvasMode: 'CREATE_NEW' }, waiting: [] });

  await signIn(BEN_ID);
  expect([flow().draft.title, unfinishedTitle()]).toEqual(['', undefined]);
  flow().updateDraft({ title: 'Picnic' });
  flow().replaceUnfinishedEvent();
  expect(unfinishedTitle()).toBeUndefined();
});

test('signing in keeps the draft that was begun as a guest, and the member’s own earlier draft', async () => {
  flow().updateDraft({ title: 'Rooftop' });
  await new Promise(setImmediate);
  setSignedInUser(null);
  flow().updateDraft({ title: 'Begun as a guest' });

  await signIn(ANA_ID);
  expect(flow().draft.title).toBe('Begun as a guest');
  publishCurrent();
  expect(unfinishedTitle()).toBe('Rooftop');

  await signIn(BEN_ID);
  expect(flow().draft.title).toBe('');
});

test('the editor shows an event in its city’s time zone, and keeps its links to the World Cup', () => {
  flow().beginCreateCanvas('EDIT_PUBLISHED', worldCupEvent);
  expect(flow().draft).toMatchObject({
    canvasMode: 'EDIT_PUBLISHED',
    backendEventId: worldCupEvent.backendEventId,
    date: '2026-06-11',
    startTime: '22:00',
    endTime: '01:00',
    worldCupCreateActionId: 'watch_party',
    worldCupTeamCode: 'USA',
    coverAttribution: { creatorName: 'Ana' },
  });

  flow().loadDraftFromEvent(worldCupEvent, 'DUPLICATE');
  expect(flow().draft).toMatchObject({ editingLocalEventId: 'server_1', backendEventId: undefined });

  // An event that exists only on this device opens with its content, but isn't offered as an unfinished new event.
  flow().beginCreateCanvas('CREATE_NEW', { ...worldCupEvent, backendEventId: undefined });
  expect([flow().draft.title, unfinishedTitle()]).toEqual(['Final at the pier', undefined]);
});

test('a draft cannot be changed while it is being sent, and is offered again only if sending fails', () => {
  const sent = { title: 'Rooftop', clientPublishId: 'sent' };
  const update = {
    publishKind: 'pulse_post',
    description: 'See you there',
    clientPublishId: 'update',
  } as const;
  const isUpdate = {
    isOwn: ({ publishKind }: CreateDraft) => publishKind === 'pulse_post',
    begin: () => update,
  };

  flow().updateDraft(sent);
  const { draft: event } = flow();
  const sentEvent = flow().beginSending(event);
  flow().continueDraft(isUpdate);
  expect([flow().draft.description, unfinishedTitle()]).toEqual(['See you there', undefined]);
  flow().endSending(sentEvent, false);
  expect([flow().draft.description, unfinishedTitle()]).toEqual(['See you there', 'Rooftop']);

  const sentUpdate = flow().beginSending(flow().draft);
  flow().updateDraft({ description: 'See you there at nine' });
  expect(flow().draft.description).toBe('See you there');
  flow().endSending(sentUpdate, true);
  flow().openDraft('sent');
  publishCurrent();
  expect([flow().waiting, unfinishedTitle()]).toEqual([[], undefined]);
});

async function openTab() {
  device.openTab();
  (await import('@dev/testing/session')).setSignedInUser(ANA_ID);
  const store = (await import('./useCreateFlowStore')).useCreateFlowStore;
  await store.getState().hydrate();
  return store.getState;
}

async function listDrafts() {
  await new Promise(setImmediate);
  const { draft, waiting } = (await openTab())();
  return [draft, ...waiting].map(({ title, description }) => `${title}${description}`).filter(Boolean);
}

test('drafts of two browser tabs are all kept, and a published draft is offered in neither tab', async () => {
  const [one, two] = [await openTab(), await openTab()];

  one().updateDraft({ title: 'Rooftop' });
  await new Promise(setImmediate);
  two().beginDraft({ publishKind: 'pulse_post', description: 'Doors at nine' });
  expect(await listDrafts()).toEqual(['Doors at nine', 'Rooftop']);
  one().updateDraft({ title: 'Rooftop salsa' });
  expect(await listDrafts()).toEqual(['Rooftop salsa', 'Doors at nine']);

  two().endSending(two().beginSending(two().draft), true);
  expect(await listDrafts()).toEqual(['Rooftop salsa']);
});

test('two browser tabs that load the same empty draft can each write a draft of their own', async () => {
  flow().beginDraft({ publishKind: 'event' });
  await new Promise(setImmediate);
  const [one, two, three] = [await openTab(), await openTab(), await openTab()];

  one().updateDraft({ title: 'Rooftop' });
  await new Promise(setImmediate);
  two().updateDraft({ title: 'Brunch' });
  await new Promise(setImmediate);
  three().beginDraft({ publishKind: 'pulse_post' });
  expect((await listDrafts()).sort()).toEqual(['Brunch', 'Rooftop']);
});
