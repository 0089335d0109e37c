import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

import { drawArtwork } from '@dev/artwork/drawArtwork';
import { FILM_FRAME, type FilmName, FILMS } from '@dev/artwork/films';

import { MINUTE_MS } from '@/core/time/durations';
import { storyExpiresAtFromCreatedAt } from '@/domain/stories/storySurface';

import { type Author, AUTHORS, contentColumns } from './pulse';
import type { SampleContext, SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';

type Capture = {
  handle: string;
  film: FilmName;
  caption: string;
  /** How far the video is in its review. A "private" video has passed the review, but only its author can see it. */
  stage: 'published' | 'private' | 'human_review' | 'rejected';
};

const CAPTURES: Capture[] = [
  { handle: 'jonah', film: 'concert', caption: 'From the last time. Turn the sound up', stage: 'published' },
  { handle: 'camila', film: 'city', caption: 'I always walk the last ten blocks there', stage: 'published' },
  {
    handle: 'maya',
    film: 'city',
    caption: 'Note to self: come back to this corner with a real camera',
    stage: 'private',
  },
  {
    handle: 'maya',
    film: 'concert',
    caption: 'Front row last time, and I can prove it',
    stage: 'human_review',
  },
  {
    handle: 'maya',
    film: 'concert',
    caption: 'Backstage, until somebody asked who I was',
    stage: 'rejected',
  },
];

const BUCKETS = {
  published: 'scene-media',
  private: 'ugc-published-private',
  human_review: 'ugc-quarantine',
  rejected: null,
};

const STATES = {
  published: { status: 'active', moderation_status: 'active', visibility: 'public' },
  private: { status: 'active', moderation_status: 'active', visibility: 'private' },
  human_review: { status: 'under_review', moderation_status: 'pending_review', visibility: 'public' },
  rejected: { status: 'hidden', moderation_status: 'rejected', visibility: 'public' },
};

async function storeFiles(context: SampleContext, bucket: string, folder: string, film: FilmName) {
  const readFilm = () => readFile(join(__dirname, 'videos', `${film}.mp4`));
  const drawPoster = () => drawArtwork({ ...FILMS[film], ...FILM_FRAME });
  if (bucket === 'ugc-quarantine')
    await context.upload(bucket, `${folder}/source.mp4`, readFilm, 'video/mp4');
  return {
    media: await context.upload(bucket, `${folder}/media.mp4`, readFilm, 'video/mp4'),
    poster: await context.upload(bucket, `${folder}/poster.jpg`, drawPoster, 'image/jpeg'),
  };
}

async function loadCapture(
  context: SampleContext,
  author: Author,
  { handle, film, caption, stage }: Capture,
) {
  const ownerId = sampleMemberId(handle);
  const assetId = sampleId(`capture:${handle}:${stage}`);
  const folder = `${ownerId}/${assetId}`;
  const bucket = BUCKETS[stage];
  const files = bucket === null ? null : await storeFiles(context, bucket, folder, film);
  const isPublic = stage === 'published';

  await context.sql('delete from public.creator_media_assets where id = $1', [assetId]);
  await context.upsert('creator_media_assets', [
    {
      id: assetId,
      owner_id: ownerId,
      client_upload_id: assetId,
      surface: 'scene',
      media_kind: 'video',
      mime_type: 'video/mp4',
      visibility: isPublic ? 'public' : 'private',
      status: stage === 'private' ? 'published' : stage,
      quarantine_path: `${folder}/source.mp4`,
      published_bucket: isPublic || stage === 'private' ? bucket : null,
      published_path: `${folder}/media.mp4`,
      poster_path: `${folder}/poster.jpg`,
      display_url: isPublic ? files?.media : null,
      poster_url: isPublic ? files?.poster : null,
    },
  ]);
  if (stage === 'human_review') {
    await context.upsert('media_upload_moderation_events', [
      {
        id: sampleId(`review:${assetId}`),
        uploader_user_id: ownerId,
        surface: 'scene',
        bucket: 'ugc-quarantine',
        object_path: `${folder}/source.mp4`,
        content_type: 'video/mp4',
        decision: 'allow_pending_review',
        review_status: 'pending',
        target_type: 'creator_media_asset',
        target_id: assetId,
      },
    ]);
  }

  const columns = contentColumns(
    context,
    author,
    `capture:${stage}`,
    65 * MINUTE_MS + author.turn * MINUTE_MS,
  );
  await context.upsert('pulse_clips', [
    {
      ...columns,
      ...STATES[stage],
      content_kind: 'story',
      media_url: (isPublic && files?.media) || `asset:${assetId}`,
      media_path: `${folder}/media.mp4`,
      thumbnail_url: isPublic ? files?.poster : null,
      creator_media_asset_id: assetId,
      caption,
      expires_at: storyExpiresAtFromCreatedAt(columns.created_at),
      metadata: { media_type: 'video', source: 'user_created', is_live: false },
    },
  ]);
}

export const loadCaptures: SampleStep = async (context) => {
  for (const capture of CAPTURES) {
    const author = AUTHORS.find(({ handle }) => handle === capture.handle);
    if (author) await loadCapture(context, author, capture);
  }
};
