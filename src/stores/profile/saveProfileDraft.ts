import { PROFILE_SAVE_FAILED_LABEL } from '@i18n/copy/profileStatus';
import { t } from '@i18n/i18n';

import { createKeyedQueue } from '@/core/async/queue';
import { mapBackendResult } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { isLocalMediaUri } from '@/domain/media/mediaUri';
import type { FanPassport, Profile } from '@/domain/profile/profile';
import { mergeProfileEdits } from '@/domain/profile/profileEdits';
import { type ProfileSaveDraft, verifyProfileSaveDraft } from '@/domain/profile/saveVerification';
import { uploadAvatar, uploadCover } from '@/services/profile/profilePhotoUpload';
import { saveProfile } from '@/services/profile/saveProfile';
import { notifyMatchdayTeamsChanged } from '@/stores/sports/matchdayTeamsChange';

import { isSavedDespiteLostResponse } from './isSavedDespiteLostResponse';
import { useProfileStore } from './useProfileStore';

export type ProfileSaveOperation = 'fanPassport' | 'upForRandom' | 'sportsMatchday' | 'matchdayMode';

/** `message` can be shown to the member, also after a success. */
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

/** The profile keeps its current photo until the new one is approved. */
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
    // The screen keeps the draft. Undo it in the profile, which must not show a username that may belong to somebody
    // else.
    const { profile } = useProfileStore.getState();
    if (profile) {
      const undone = mergeProfileEdits(profile, after, before);
      // Keep the old revision. Otherwise this would count as a new edit, and the stored teams would be ignored.
      const { revision } = before.worldCupTeams;
      updateProfile({ ...undone, worldCupTeams: { ...undone.worldCupTeams, revision } });
    }
    const isStored = await isSavedDespiteLostResponse(saved, before, after);
    if (!account.isCurrent()) return { ok: false };
    if (!isStored) return { ok: false, message: saved.error.userMessage };
  } else await useProfileStore.getState().reloadProfile();
  if (!account.isCurrent()) return { ok: false };
  if (draft.worldCupTeams) notifyMatchdayTeamsChanged();
  const { profile: stored } = useProfileStore.getState();
  // Check that all changes were saved: applying them to the stored profile must change nothing.
  const { verified, mismatches } = verifyProfileSaveDraft(
    stored,
    stored ? mergeProfileEdits(stored, before, after) : changes,
  );
  if (verified) {
    const message = photos.flatMap((photo) => photo.message ?? []).join(' ') || undefined;
    // If only a photo was refused, everything else is stored, and the screen keeps the photo for a retry.
    return { ok: !photos.some(({ isRefused }) => isRefused), message };
  }
  logFeatureEvent({ feature: 'profileSync', event: 'PROFILE_SAVE', level: 'warn', data: { mismatches } });
  return { ok: false, message: t(PROFILE_SAVE_FAILED_LABEL) };
}

// Save in order, so that after two quick changes the last one is stored.
const saves = createKeyedQueue();
let newestSave = 0;

export async function saveProfileDraft(
  draft: ProfileSaveDraft,
  operation: ProfileSaveOperation,
): Promise<ProfileMutationResult> {
  const account = captureAccount();
  const { profile, updateProfile } = useProfileStore.getState();
  if (!profile || profile.id !== account.userId) return { ok: false, message: t(PROFILE_SAVE_FAILED_LABEL) };

  const turn = ++newestSave;
  useProfileStore.setState({ isSaving: true, savingOperation: operation, hasUnsavedChanges: true });
  // Don't show passport changes yet: the photo must be uploaded first, and isn't shown until it is reviewed.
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
