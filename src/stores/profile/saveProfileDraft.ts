import {
  BACKEND_PENDING_SAVE_LABEL,
  PROFILE_SAVE_FAILED_LABEL,
  PROFILE_SYNCED_LABEL,
} from '@i18n/copy/profileStatus';

import { mapBackendResult } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { isKeyOf } from '@/core/values/read';
import { isLocalMediaUri } from '@/domain/media/mediaUri';
import type { FanPassport } from '@/domain/profile/profile';
import { type ProfileSaveDraft, verifyProfileSaveDraft } from '@/domain/profile/saveVerification';
import { uploadAvatar, uploadCover } from '@/services/profile/profilePhotoUpload';
import { saveProfile } from '@/services/profile/saveProfile';
import { notifyMatchdayTeamsChanged } from '@/stores/sports/matchdayMode';

import { useProfileStore } from './useProfileStore';

export type ProfileSaveOperation = 'fanPassport' | 'upForRandom' | 'sportsMatchday';

/** `message` is fit to show. After a success it is there only when there is something to tell. */
export type ProfileMutationResult = { ok: boolean; message?: string };

const PHOTOS = {
  avatarUrl: {
    upload: async (uri: string, userId: string) =>
      mapBackendResult(await uploadAvatar(uri, userId), ({ avatarUrl }) => avatarUrl),
    review: 'Profile photo submitted for review. Your current photo remains visible.',
  },
  coverUrl: {
    upload: async (uri: string, userId: string) =>
      mapBackendResult(await uploadCover(uri, userId), ({ coverUrl }) => coverUrl),
    review: 'Cover photo submitted for review. Your current photo remains visible.',
  },
} as const;

/** Sends a newly picked photo to review, and keeps the current one meanwhile. A refused photo leaves the rest to be saved. */
async function submitPhoto(
  passport: FanPassport,
  field: keyof typeof PHOTOS,
  userId: string,
): Promise<{ url: string | null | undefined; message?: string }> {
  const url = passport[field];
  if (!url || !isLocalMediaUri(url)) return { url };
  const { upload, review } = PHOTOS[field];
  const result = await upload(url, userId);
  const current = useProfileStore.getState().profile?.fanPassport[field];
  if (!result.ok) return { url: current, message: result.error.userMessage || BACKEND_PENDING_SAVE_LABEL };
  return { url: result.data ?? current, message: review };
}

async function save(draft: ProfileSaveDraft): Promise<ProfileMutationResult> {
  const account = captureAccount();
  const { profile: before, lastSavedLabel, updateProfile } = useProfileStore.getState();
  if (!before || !account.userId) return { ok: false, message: PROFILE_SAVE_FAILED_LABEL };

  const messages: string[] = [];
  const changes = { ...draft };
  if (draft.fanPassport) {
    const [avatar, cover] = await Promise.all([
      submitPhoto(draft.fanPassport, 'avatarUrl', account.userId),
      submitPhoto(draft.fanPassport, 'coverUrl', account.userId),
    ]);
    changes.fanPassport = {
      ...draft.fanPassport,
      avatarUrl: avatar.url ?? undefined,
      coverUrl: cover.url ?? undefined,
    };
    messages.push(...[avatar.message, cover.message].flatMap((message) => message ?? []));
    if (!account.isCurrent()) return { ok: false };
  }

  updateProfile(changes);
  const saved = await saveProfile({
    profile: { ...before, ...changes },
    expectedUserId: account.userId,
    // Only a profile that was read from the backend knows what is empty there on purpose.
    allowEmptyFanPassportOverwrite: lastSavedLabel === PROFILE_SYNCED_LABEL || undefined,
  });
  if (!account.isCurrent()) return { ok: false };
  if (!saved.ok) {
    // The screen keeps the draft. The profile must not show a name that may be somebody else's.
    const { profile } = useProfileStore.getState();
    const undone = Object.entries(changes).flatMap(([field, value]) =>
      profile && isKeyOf(before, field) && profile[field] === value ? [[field, before[field]]] : [],
    );
    updateProfile(Object.fromEntries(undone));
    return { ok: false, message: saved.error.userMessage };
  }

  await useProfileStore.getState().reloadProfile();
  if (!account.isCurrent()) return { ok: false };
  const { verified, mismatches } = verifyProfileSaveDraft(useProfileStore.getState().profile, changes);
  if (!verified)
    logFeatureEvent({ feature: 'profileSync', event: 'PROFILE_SAVE', level: 'warn', data: { mismatches } });
  if (draft.worldCupTeams) notifyMatchdayTeamsChanged();
  return { ok: true, message: messages.join(' ') || undefined };
}

/** Saves part of the member's profile. One save runs at a time, and none rejects. */
export async function saveProfileDraft(
  draft: ProfileSaveDraft,
  operation: ProfileSaveOperation,
): Promise<ProfileMutationResult> {
  if (useProfileStore.getState().isSaving) return { ok: false, message: PROFILE_SAVE_FAILED_LABEL };
  const account = captureAccount();
  useProfileStore.setState({ isSaving: true, savingOperation: operation });
  try {
    return await save(draft);
  } catch {
    return { ok: false, message: PROFILE_SAVE_FAILED_LABEL };
  } finally {
    if (account.isCurrent()) useProfileStore.setState({ isSaving: false, savingOperation: null });
  }
}
