import { PROFILE_SAVE_FAILED_LABEL } from '@i18n/copy/profileStatus';
import { t } from '@i18n/i18n';

import { createKeyedQueue } from '@/core/async/queue';
import { mapBackendResult } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { isLocalMediaUri } from '@/domain/media/mediaUri';
import type { FanPassport, Profile } from '@/domain/profile/profile';
import { layProfileEdits } from '@/domain/profile/profileEdits';
import { type ProfileSaveDraft, verifyProfileSaveDraft } from '@/domain/profile/saveVerification';
import { uploadAvatar, uploadCover } from '@/services/profile/profilePhotoUpload';
import { saveProfile } from '@/services/profile/saveProfile';
import { notifyMatchdayTeamsChanged } from '@/stores/sports/matchdayTeamsChange';

import { isStoredUnanswered } from './isStoredUnanswered';
import { useProfileStore } from './useProfileStore';

export type ProfileSaveOperation = 'fanPassport' | 'upForRandom' | 'sportsMatchday' | 'matchdayMode';

/** `message` is fit to show. After a success it is there only when there is something to tell. */
export type ProfileMutationResult = { ok: boolean; message?: string };

const PHOTOS = {
  avatarUrl: {
    upload: async (uri: string, userId: string) =>
      mapBackendResult(await uploadAvatar(uri, userId), ({ avatarUrl }) => avatarUrl),
    review: 'outcomes.avatarInReview',
  },
  coverUrl: {
    upload: async (uri: string, userId: string) =>
      mapBackendResult(await uploadCover(uri, userId), ({ coverUrl }) => coverUrl),
    review: 'outcomes.coverInReview',
  },
} as const;

type SubmittedPhoto = { url: string | null | undefined; message?: string; isRefused?: boolean };

/** Sends a newly picked photo to review, and keeps the current one meanwhile. A refused photo leaves the rest to be saved. */
async function submitPhoto(
  passport: FanPassport,
  field: keyof typeof PHOTOS,
  userId: string,
): Promise<SubmittedPhoto> {
  const url = passport[field];
  if (!url || !isLocalMediaUri(url)) return { url };
  const { upload, review } = PHOTOS[field];
  const result = await upload(url, userId);
  const current = useProfileStore.getState().profile?.fanPassport[field];
  if (!result.ok) return { url: current, message: result.error.userMessage, isRefused: true };
  return { url: result.data ?? current, message: t(review) };
}

async function save(before: Profile, draft: ProfileSaveDraft): Promise<ProfileMutationResult> {
  const account = captureAccount();
  const { updateProfile } = useProfileStore.getState();
  let photos: SubmittedPhoto[] = [];
  const changes = { ...draft };
  if (draft.fanPassport) {
    const [avatar, cover] = await Promise.all([
      submitPhoto(draft.fanPassport, 'avatarUrl', before.id),
      submitPhoto(draft.fanPassport, 'coverUrl', before.id),
    ]);
    photos = [avatar, cover];
    changes.fanPassport = {
      ...draft.fanPassport,
      avatarUrl: avatar.url ?? undefined,
      coverUrl: cover.url ?? undefined,
    };
    if (!account.isCurrent()) return { ok: false };
    updateProfile(changes);
  }

  const after = { ...before, ...changes };
  const saved = await saveProfile({ before, profile: after, expectedUserId: before.id });
  if (!account.isCurrent()) return { ok: false };
  if (!saved.ok) {
    // The screen keeps the draft. The profile must not show a name that may be somebody else's.
    const { profile } = useProfileStore.getState();
    if (profile) {
      const undone = layProfileEdits(profile, after, before);
      // Not an edit of its own, which would keep the stored teams out.
      const { revision } = before.worldCupTeams;
      updateProfile({ ...undone, worldCupTeams: { ...undone.worldCupTeams, revision } });
    }
    const isStored = await isStoredUnanswered(saved, before, after);
    if (!account.isCurrent()) return { ok: false };
    if (!isStored) return { ok: false, message: saved.error.userMessage };
  } else await useProfileStore.getState().reloadProfile();
  if (!account.isCurrent()) return { ok: false };
  if (draft.worldCupTeams) notifyMatchdayTeamsChanged();
  const { profile: stored } = useProfileStore.getState();
  // Laid over a profile that holds them already, the changes alter nothing.
  const { verified, mismatches } = verifyProfileSaveDraft(
    stored,
    stored ? layProfileEdits(stored, before, after) : changes,
  );
  if (verified) {
    const message = photos.flatMap((photo) => photo.message ?? []).join(' ') || undefined;
    // The rest is stored, and the screen keeps the photo for another try.
    return { ok: !photos.some(({ isRefused }) => isRefused), message };
  }
  logFeatureEvent({ feature: 'profileSync', event: 'PROFILE_SAVE', level: 'warn', data: { mismatches } });
  return { ok: false, message: t(PROFILE_SAVE_FAILED_LABEL) };
}

// In order, so that of two quick switches the last one is stored.
const saves = createKeyedQueue();
let newestSave = 0;

/** Saves what the draft changes of the profile on show, which has the change at once. It never rejects. */
export async function saveProfileDraft(
  draft: ProfileSaveDraft,
  operation: ProfileSaveOperation,
): Promise<ProfileMutationResult> {
  const account = captureAccount();
  const { profile, updateProfile } = useProfileStore.getState();
  if (!profile || profile.id !== account.userId) return { ok: false, message: t(PROFILE_SAVE_FAILED_LABEL) };

  const turn = ++newestSave;
  useProfileStore.setState({ isSaving: true, savingOperation: operation, hasUnsavedChanges: true });
  // A photo is uploaded first, since the profile shows none that waits for review.
  if (!draft.fanPassport) updateProfile(draft);
  return saves.run(String(account.generation), async () => {
    if (!account.isCurrent()) return { ok: false };
    try {
      return await save(profile, draft);
    } catch {
      return { ok: false, message: t(PROFILE_SAVE_FAILED_LABEL) };
    } finally {
      if (account.isCurrent() && turn === newestSave)
        useProfileStore.setState({ isSaving: false, savingOperation: null, hasUnsavedChanges: false });
    }
  });
}
