import type { Tables } from '@/core/backend/database.generated';
import type { MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { pickChanged } from '@/core/values/edits';
import type { Profile } from '@/domain/profile/profile';
import { mergeProfileEdits } from '@/domain/profile/profileEdits';
import { buildEmptyProfileSkeleton } from '@/domain/profile/profileShape';
import { describePrivacy } from '@/domain/profile/storage/privacySettings';
import { mergeBackendProfileRows } from '@/domain/profile/storage/profileFromRows';
import {
  buildFanPassportRow,
  buildProfilesRow,
  mergeFanPassportRowForSave,
  mergeProfilesRowForSave,
} from '@/domain/profile/storage/profileRows';
import { usernameValidationMessage, validateUsernameFormat } from '@/domain/profile/usernames';

import { enrichProfilesRowIdentity } from './profileIdentity';
import { updatePrivacy } from './profilePrivacy';
import {
  beginProfileWrite,
  invalidateUserBootstrapCache,
  logProfileSave,
  mapSupabaseWriteError,
} from './profileWrites';

export type ProfileSaveRequest = {
  profile: Profile;
  /** The profile before the edits. Only the differences are saved. If absent, an empty profile is used instead. */
  before?: Profile | null;
  expectedUserId: string;
  /** False for a draft, which gets no default names. */
  markOnboardingComplete?: boolean;
  /** The step at which unfinished onboarding continues. */
  onboardingStep?: number;
};

type Saved = BackendResult<{ saved: true }>;
type Step = {
  operation: MemberOperation;
  request: ProfileSaveRequest;
  row: Tables<'profiles'> | null;
  stored: Profile;
  next: Profile;
};

const SAVED = createBackendSuccess({ saved: true } as const);

/** Applies the edits to the stored profile, because another device may have changed it since it was loaded. */
async function planSave(
  operation: MemberOperation,
  request: ProfileSaveRequest,
): Promise<BackendResult<Step>> {
  const { client, userId, account, fail } = operation;
  const [profiles, fanPassport] = await Promise.all([
    client.from('profiles').select().eq('id', userId).maybeSingle(),
    client.from('fan_passports').select().eq('user_id', userId).maybeSingle(),
  ]);
  if (!account.isCurrent()) return fail.accountChanged();
  if (profiles.error) return mapSupabaseWriteError(fail, profiles.error, 'profiles');
  if (fanPassport.error) return mapSupabaseWriteError(fail, fanPassport.error, 'fan_passports');

  const blank = buildEmptyProfileSkeleton(userId);
  const stored = mergeBackendProfileRows({
    userId,
    profiles: profiles.data,
    fanPassport: fanPassport.data,
    fanPulse: null,
    base: blank,
  });
  const next = mergeProfileEdits(stored, request.before ?? blank, request.profile);
  return createBackendSuccess({ operation, request, row: profiles.data, stored, next });
}

async function saveProfilesRow({ operation, request, row, stored, next }: Step): Promise<Saved> {
  const { client, userId, account, fail } = operation;
  const isDraft = request.markOnboardingComplete === false;
  const held = { display_name: row?.display_name ?? null, username: row?.username ?? null };
  const merged = mergeProfilesRowForSave({
    next: buildProfilesRow(next),
    existing: { ...buildProfilesRow(stored), ...held },
  });

  const format = validateUsernameFormat(merged.username, userId);
  if (!format.ok && merged.username !== held.username) {
    if (!isDraft) {
      return fail.invalid('username_invalid', {
        recoverable: false,
        userMessage: () => usernameValidationMessage(format.reason),
      });
    }
    merged.username = held.username;
  }

  const identity = { id: userId, display_name: merged.display_name, username: merged.username };
  const named = isDraft ? identity : await enrichProfilesRowIdentity(client, identity);
  if (!account.isCurrent()) return fail.accountChanged();

  const changes = pickChanged(row, { ...merged, ...named, onboarding_step: request.onboardingStep });
  if (Object.keys(changes).length === 0) return SAVED;
  // Update an existing row instead of using an upsert. An upsert is first checked as a new row, without the server's
  // columns, and would violate the constraints.
  const table = () => client.from('profiles');
  const { error } = await withTransientRetry(() =>
    row ? table().update(changes).eq('id', userId) : table().upsert({ ...changes, id: userId }),
  );
  return error ? mapSupabaseWriteError(fail, error, 'profiles') : SAVED;
}

async function savePrivacy({ operation, stored, next }: Step): Promise<Saved> {
  const changes = pickChanged(describePrivacy(stored.privacy), describePrivacy(next.privacy));
  if (Object.keys(changes).length === 0) return SAVED;

  const result = await updatePrivacy(changes, operation.userId);
  return result.ok ? SAVED : result;
}

async function saveFanPassportRow({ operation, stored, next }: Step): Promise<Saved> {
  const { client, userId, fail } = operation;
  const changes = mergeFanPassportRowForSave({
    next: buildFanPassportRow(next),
    existing: buildFanPassportRow(stored),
  });
  if (Object.keys(changes).length === 0) return SAVED;

  const { error } = await withTransientRetry(() =>
    client.from('fan_passports').upsert({ user_id: userId, ...changes }, { onConflict: 'user_id' }),
  );
  return error ? mapSupabaseWriteError(fail, error, 'fan_passports') : SAVED;
}

/** The editor marks a removed cover with an empty address. New pictures are stored only after review. */
async function saveCoverRemoval({ operation: { client, fail }, next }: Step): Promise<Saved> {
  if (next.fanPassport.coverUrl !== '') return SAVED;
  const { error } = await withTransientRetry(() => client.rpc('clear_my_profile_cover'));
  return error ? mapSupabaseWriteError(fail, error, 'profiles') : SAVED;
}

async function saveOnboardingCompletion({ operation, request }: Step): Promise<Saved> {
  if (!request.markOnboardingComplete) return SAVED;

  const { client, userId, fail } = operation;
  const { error } = await withTransientRetry(() =>
    client.from('profiles').update({ onboarding_completed: true }).eq('id', userId),
  );
  return error ? mapSupabaseWriteError(fail, error, 'profiles') : SAVED;
}

const SAVE_STEPS = [
  saveProfilesRow,
  savePrivacy,
  saveFanPassportRow,
  saveCoverRemoval,
  saveOnboardingCompletion,
];

/**
 * The username is first, so that a taken one prevents all other changes. Completing onboarding is last, so that it is
 * never completed with missing answers.
 */
export async function saveProfile(request: ProfileSaveRequest): Promise<Saved> {
  const write = await beginProfileWrite('saveProfile', request.expectedUserId);
  if (!write.ok) return write;

  const { userId, account, fail } = write.data;
  if (request.profile.id !== userId) return fail.accountChanged('profile_owner_mismatch');

  const plan = await planSave(write.data, request);
  if (!plan.ok) return plan;
  for (const step of SAVE_STEPS) {
    const result = await step(plan.data);
    // Clear the cache after a failure too, because an earlier write may have succeeded.
    invalidateUserBootstrapCache();
    if (!account.isCurrent()) return fail.accountChanged();
    if (!result.ok) return result;
  }
  logProfileSave({ userId, markOnboardingComplete: request.markOnboardingComplete });
  return SAVED;
}
