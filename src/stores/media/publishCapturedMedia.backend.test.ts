/*
 * Runs the whole path from a captured photo to published clips and posts against a test backend.
 * The `attempt` helper numbers each try and runs it the way the app does, and tests that retry
 * pass the same id again so that both tries belong to one publication. The `device` helper loses
 * replies or holds requests back, which puts a failure, a cancellation or a background job at an
 * exact point between two steps. Results are read with SQL where hidden rows matter, and through
 * guests or hooks where visibility does.
 */
import { renderHook, waitFor } from '@testing-library/react-native';

import type { Member } from '@dev/backend/testing/backendKit';
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { takePhoto } from '@dev/testing/fixtures/photos';

import type { BackendResult } from '@/core/backend/result';
import { buildInitialDraft } from '@/domain/create/initialDraft';
import type { PublishCapturedMediaInput } from '@/domain/create/publish/capturedMediaInput';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';
import { useCreatorMediaAssetStatus } from '@/hooks/media/useCreatorMediaAssetStatus';
import { createUuid } from '@/platform/identity/crypto';
import { attachClipToLiveSession } from '@/services/live/liveClips';
import { beginPublicationAttempt, type PublicationAttempt } from '@/services/pulse/content/publications';
import { fetchFollowingStoryClipRows } from '@/services/pulse/content/storyClipRows';
import { attemptPublication } from '@/stores/create/publishing/attemptPublication';
import { publishPostUpdateFromCreate } from '@/stores/create/publishPostUpdate';

import { publishCapturedMedia, publishCapturedMediaToDestination } from './publishCapturedMedia';
import { withdrawClip } from './withdrawClip';

const app = setUpApp();
const { backend } = app;
let ana: Member;

beforeEach(async () => {
  ana = await app.signInNewMember();
});

/**
 * Each call creates a new object URL, so no two captures share a file address.
 */
const pickPhoto = async () => URL.createObjectURL(new Blob([await takePhoto()], { type: 'image/jpeg' }));

async function capture(changes: Partial<PublishCapturedMediaInput> = {}): Promise<PublishCapturedMediaInput> {
  return {
    localUri: await pickPhoto(),
    mediaType: 'photo',
    mode: 'scene',
    cityKey: 'austin',
    ...changes,
  };
}

/**
 * Begins a try and hands its number and signal to `publish`. Passing an `id` again makes the call
 * a further try of the same publication; without one it stands alone. The answer is null if the
 * try was cancelled, which is why callers use `result?.ok`.
 */
const attempt = <Answer>(
  publish: (...args: [PublicationAttempt, AbortSignal]) => Promise<BackendResult<Answer>>,
  { id, cancellation }: { id?: string; cancellation?: AbortSignal } = {},
) => {
  const number = beginPublicationAttempt(id);
  return attemptPublication(number, (signal) => publish(number, signal), cancellation);
};

/**
 * For tests in which publishing is only the setup: both a failed and a cancelled try throw.
 */
async function publish(changes?: Partial<PublishCapturedMediaInput>) {
  const input = await capture(changes);
  const result = await attempt((...sending) => publishCapturedMedia(input, ...sending));
  if (!result?.ok) throw new Error(result?.error.message);
  return result.data;
}

/**
 * SQL also returns private clips, which a guest would not see. Withdrawn clips keep their row with
 * the status `removed`, so they are left out here.
 */
const readClips = async () =>
  backend.sql(
    `select caption, content_kind, visibility from pulse_clips where creator_id = $1 and status <> 'removed'`,
    [ana.id],
  );
/**
 * Stored files have names that begin with their owner's id, so the prefix finds everything that
 * Ana has uploaded.
 */
const readFiles = async () =>
  backend.sql(`select name from storage.objects where name like $1`, [`${ana.id}/%`]);

// The steps: register the upload, upload the file, then confirm it and create the clips.
test.each(['create_creator_media_upload_intent', 'object/ugc-quarantine', 'publish_pulse_content'])(
  'a capture whose response got lost at "%s" is published once, with its author’s latest choices',
  async (step) => {
    const input = await capture({ caption: 'For all' });
    const id = createUuid();
    // The app repeats each step once by itself.
    device.loseReplies(step, 2);
    // Starts with the wider choice, a public scene and highlight, so that the narrower retry shows
    // whether anything of the first try survives.
    const first = attempt((...sending) => publishCapturedMediaToDestination(input, 'both', ...sending), {
      id,
    });
    expect(await first).toMatchObject({ ok: false });
    // When the last step loses its reply, the server may already have made the clips. They have to
    // disappear after the failure, without waiting for a retry.
    await eventually(async () => expect(await readClips()).toEqual([]));

    const changed = { ...input, caption: 'For me', visibility: 'private' } as const;
    // Same id, but with a new caption, private, and as a scene only. The single story clip
    // expected below proves that the second try's choices replace the first's and aren't added to
    // them.
    const next = attempt((...sending) => publishCapturedMediaToDestination(changed, 'scene', ...sending), {
      id,
    });
    expect(await next).toMatchObject({ ok: true });
    expect(await readClips()).toEqual([{ caption: 'For me', content_kind: 'story', visibility: 'private' }]);
  },
);

test('a cancelled capture publishes nothing, even if its request arrives late', async () => {
  const cancellation = new AbortController();
  const hasArrived = jest.fn();
  // Holds the publish request back, cancels, and waits until the server has a publication row for
  // Ana. Only then is the request sent, so it reaches a server that has already recorded the
  // publication.
  device.interceptNextRequest('publish_pulse_content', async (send) => {
    cancellation.abort();
    await eventually(async () =>
      expect(
        await backend.sql('select attempt from private.publications where owner_id = $1', [ana.id]),
      ).toHaveLength(1),
    );
    const answer = await send();
    hasArrived();
    return answer;
  });

  const input = await capture();
  const cancelled = attempt((...sending) => publishCapturedMedia(input, ...sending), {
    cancellation: cancellation.signal,
  });
  // A cancelled try answers null, not an error result.
  expect(await cancelled).toBeNull();
  // Without this wait, the empty list below could be read before the late request had reached the
  // server, and would prove nothing.
  await eventually(async () => expect(hasArrived).toHaveBeenCalled());
  expect(await readClips()).toEqual([]);
  // The job runs again on every try, so the check doesn't hang on a single run having found the
  // file ready for removal.
  await eventually(async () => {
    await backend.runJob('process-creator-media');
    expect(await readFiles()).toEqual([]);
  });
});

test('if a capture was published as a scene and a highlight, withdrawing one of them withdraws both', async () => {
  const input = await capture();
  // A destination of `both` stores one capture as two rows, which the length check below confirms
  // before one of them is withdrawn.
  await attempt((...sending) => publishCapturedMediaToDestination(input, 'both', ...sending));
  const clips = await backend.sql<{ id: string }>('select id from pulse_clips where creator_id = $1', [
    ana.id,
  ]);
  expect(clips).toHaveLength(2);
  expect(await withdrawClip(clips[0]?.id ?? '')).toMatchObject({ ok: true });
  expect(await readClips()).toEqual([]);
});

test('other people see a clip’s line of activity after its photo has been published', async () => {
  const { assetId } = await publish({ caption: ' Salsa on the roof ' });
  const readLines = async () =>
    (await backend.guest().from('pulse_activity').select('summary').throwOnError()).data;
  const { result } = renderHook(() => useCreatorMediaAssetStatus(assetId));
  // Nothing here starts the processing by hand: publishing itself has to bring the photo this far.
  await waitFor(() => expect(result.current).toBe('published'));
  await eventually(async () => expect(await readLines()).toEqual([{ summary: 'Salsa on the roof' }]));
});

// Publishing moves the file, so an address that the app requested just before no longer works.
test.each(['rest/v1/creator_media_assets', 'sign/ugc-quarantine'])(
  'a private photo that is published just before the app requests %s is shown to its author, and to nobody else',
  async (request) => {
    // Answers the processing request without passing it on, so the photo stays unpublished until
    // the test runs the job itself.
    device.interceptNextRequest('process-creator-media-assets', async () => Response.json({ ok: true }));
    await publish({ visibility: 'private' });
    const [row] = await fetchFollowingStoryClipRows({ viewerUserId: ana.id, followedUserIds: [] });
    device.loseReplies('resolve_creator_media_asset', 1);
    // The job runs while the app's request is held back. When the request goes on, the photo has
    // moved, and the hook has to recover and end at the published address.
    device.interceptNextRequest(request, async (send) => {
      await backend.runJob('process-creator-media');
      return send();
    });

    const draw = () => renderHook(() => useCreatorMedia(row?.mediaUrl, 'image'));
    const own = draw();
    await waitFor(() => expect(own.result.current.url).toContain('/sign/ugc-published-private/'));
    own.unmount();

    // The same row is drawn again under another account, which must get no address at all.
    await app.signInNewMember();
    const other = draw();
    await waitFor(() => expect(other.result.current).toEqual({ isLoading: false }));
  },
);

test('an update that is edited for a retry is stored once, and shows its text before its photo is published', async () => {
  const draft = {
    ...buildInitialDraft(),
    publishKind: 'pulse_post' as const,
    cityKey: 'austin',
    mediaUrl: await pickPhoto(),
  };
  // Two losses use up the app's own repeat as well, so the first post is reported as failed
  // although the server may have stored it.
  device.loseReplies('publish_pulse_content', 2);
  // The draft's `clientPublishId` ties both calls to one publication, and only the description
  // differs. That is why the corrected text replaces the misspelt one and a single post remains.
  const post = (description: string) =>
    attempt((...sending) => publishPostUpdateFromCreate({ ...draft, description }, ...sending), {
      id: draft.clientPublishId,
    });
  expect(await post('See you their')).toMatchObject({ ok: false });
  expect(await post('See you there')).toMatchObject({ ok: true });

  const readPosts = async () =>
    (await backend.guest().from('pulse_posts').select('content_text, media_urls').throwOnError()).data;
  // Compares the text alone, since the photo's address may not be there yet; the check after it
  // waits for that.
  expect(await readPosts()).toMatchObject([{ content_text: 'See you there' }]);
  await eventually(async () =>
    expect(await readPosts()).toEqual([
      { content_text: 'See you there', media_urls: [expect.stringMatching('^http')] },
    ]),
  );
});

test('a clip can join only its author’s broadcast, and a clip posted after the end is announced, but not as live', async () => {
  const { clipId } = await publish();
  const goLive = async ({ id, client }: Member) => {
    const session = { created_by: id, title: 'Live', city_key: 'austin' };
    return (await client.from('pulse_live_sessions').insert(session).select('id').single().throwOnError())
      .data.id;
  };

  // The signed-in author can't attach her clip to a session that another member created.
  expect(await attachClipToLiveSession(await goLive(await backend.createMember()), clipId)).toMatchObject({
    error: { message: 'live_session_not_owned' },
  });
  const liveSessionId = await goLive(ana);
  expect(await attachClipToLiveSession(liveSessionId, clipId)).toMatchObject({ ok: true });

  // Ended before the next clip is published, so attaching that clip fails and `tellFeeds` has to
  // announce it on its own.
  await ana.client.from('pulse_live_sessions').update({ status: 'ended' }).eq('id', liveSessionId);
  const late = await publish({ liveSessionId, caption: 'Live from the roof' });
  const readLines = () =>
    backend.sql(`select activity_type from pulse_activity where metadata ->> 'clip_id' = $1`, [late.clipId]);
  await eventually(async () => expect(await readLines()).toHaveLength(1));
  // The later clip comes first. Neither is live, not even the one that joined while the session
  // was running, because the session has ended.
  expect(await fetchFollowingStoryClipRows({ viewerUserId: ana.id, followedUserIds: [] })).toMatchObject([
    { id: late.clipId, isLive: false },
    { id: clipId, isLive: false },
  ]);
});
