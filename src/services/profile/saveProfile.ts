import type { MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import type { Profile } from '@/domain/profile/profile';
import {
  applyWorldCupAnswers,
  buildFanPassportRow,
  buildProfilesRow,
  buildWorldCupColumns,
  hasWorldCupChoices,
} from '@/domain/profile/storage/profileRows';
import { mergeFanPassportRowForSave, mergeProfilesRowForSave } from '@/domain/profile/storage/rowMerges';
import { usernameValidationMessage, validateUsernameFormat } from '@/domain/profile/usernames';
import { parseProfileWorldCupTeams } from '@/domain/sports/preferences/teamEntries';
import type { ProfileWorldCupTeams, WorldCupFieldsInput } from '@/domain/sports/preferences/teamPreference';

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
  /** Who was signed in when the caller began. */
  expectedUserId: string;
  onboardingWorldCup?: WorldCupFieldsInput;
  /**
   * True lets empty lists and unset texts clear stored ones: pass it only for a profile that was read from the
   * backend. Left out, a changed name or text is still saved. False also keeps the stored name and username.
   */
  allowEmptyFanPassportOverwrite?: boolean;
  /** False marks a draft, which clears nothing and invents no names. */
  markOnboardingComplete?: boolean;
  /** Stores the visibility and the activity signals too, as completing onboarding always does. */
  savesPrivacy?: boolean;
  /** Where an unfinished onboarding resumes. */
  onboardingStep?: number;
};

type Saved = BackendResult<{ saved: true }>;

const SAVED = createBackendSuccess({ saved: true } as const);

const isDraft = (request: ProfileSaveRequest) => request.markOnboardingComplete === false;
const clearsEmpty = (request: ProfileSaveRequest) =>
  request.allowEmptyFanPassportOverwrite === true && !isDraft(request);

/** Null leaves the stored teams alone. Answers without a choice were never asked, and say nothing. */
function resolveTeamsToSave(request: ProfileSaveRequest): ProfileWorldCupTeams | null {
  const own = request.profile.worldCupTeams;
  const answers = request.onboardingWorldCup;
  const teams =
    answers && (answers.worldCupModeEnabled || answers.primaryTeam || answers.followedTeams?.length)
      ? applyWorldCupAnswers(own, answers)
      : own;
  const wasEdited = (teams.revision ?? 0) > 0;
  return clearsEmpty(request) || wasEdited || hasWorldCupChoices(teams) ? teams : null;
}

async function saveProfilesRow(
  { client, userId, account, fail }: MemberOperation,
  request: ProfileSaveRequest,
): Promise<Saved> {
  const stored = await client.from('profiles').select().eq('id', userId).maybeSingle();
  if (stored.error) return mapSupabaseWriteError(fail, stored.error, 'profiles');

  const merged = mergeProfilesRowForSave({
    next: {
      ...buildProfilesRow(request.profile, clearsEmpty(request)),
      onboarding_step: request.onboardingStep,
    },
    existing: stored.data,
    allowEmptyOverwrite: request.allowEmptyFanPassportOverwrite !== false && !isDraft(request),
  });

  const format = validateUsernameFormat(merged.username, userId);
  if (!format.ok && merged.username && merged.username !== stored.data?.username) {
    if (!isDraft(request)) {
      return fail.invalid('username_invalid', {
        recoverable: false,
        userMessage: usernameValidationMessage(format.reason),
      });
    }
    merged.username = undefined;
  }

  const row = isDraft(request) ? merged : await enrichProfilesRowIdentity(client, merged);
  if (!account.isCurrent()) return fail.accountChanged();

  // An upsert would be checked as a new row first, without the server's columns that the constraints read.
  const table = client.from('profiles');
  const { error } = await (stored.data ? table.update(row).eq('id', userId) : table.upsert(row));
  return error ? mapSupabaseWriteError(fail, error, 'profiles') : SAVED;
}

async function saveFanPassportRow(
  { client, userId, account, fail }: MemberOperation,
  request: ProfileSaveRequest,
): Promise<Saved> {
  const stored = await client.from('fan_passports').select().eq('user_id', userId).maybeSingle();
  if (!account.isCurrent()) return fail.accountChanged();
  if (stored.error) return mapSupabaseWriteError(fail, stored.error, 'fan_passports');

  const row = mergeFanPassportRowForSave({
    next: buildFanPassportRow(request.profile, resolveTeamsToSave(request)),
    existing: stored.data,
    allowEmptyOverwrite: clearsEmpty(request),
  });
  const { error } = await client.from('fan_passports').upsert(row, { onConflict: 'user_id' });
  return error ? mapSupabaseWriteError(fail, error, 'fan_passports') : SAVED;
}

/** The editor marks a removed cover with an empty address. New pictures arrive only through review. */
async function saveCoverRemoval(
  { client, fail }: MemberOperation,
  { profile }: ProfileSaveRequest,
): Promise<Saved> {
  if (profile.fanPassport.coverUrl !== '') return SAVED;
  const { error } = await client.rpc('clear_my_profile_cover');
  return error ? mapSupabaseWriteError(fail, error, 'profiles') : SAVED;
}

async function savePrivacy({ userId }: MemberOperation, request: ProfileSaveRequest): Promise<Saved> {
  if (!request.savesPrivacy && !request.markOnboardingComplete) return SAVED;

  const { profileVisibility, fanEnergy } = request.profile.privacy;
  const result = await updatePrivacy(
    {
      profileVisibility,
      fanEnergyEnabled: fanEnergy.enabled,
      fanEnergyAnonymous: fanEnergy.shareAnonymizedVenueEnergy,
    },
    userId,
  );
  return result.ok ? SAVED : result;
}

async function saveOnboardingCompletion(
  { client, userId, fail }: MemberOperation,
  request: ProfileSaveRequest,
): Promise<Saved> {
  if (!request.markOnboardingComplete) return SAVED;

  const { error } = await client.from('profiles').update({ onboarding_completed: true }).eq('id', userId);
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
 * Fails when any of its writes does, and is safe to repeat. The username goes first, so that a taken one
 * changes nothing, and the completion last, so that onboarding is never finished with answers missing.
 */
export async function saveProfile(request: ProfileSaveRequest): Promise<Saved> {
  const write = await beginProfileWrite('saveProfile', request.expectedUserId);
  if (!write.ok) return write;

  const { userId, account, fail } = write.data;
  if (request.profile.id !== userId) return fail.accountChanged('profile_owner_mismatch');

  for (const step of SAVE_STEPS) {
    const result = await step(write.data, request);
    // Also after a failure, which may have followed a write that went through.
    invalidateUserBootstrapCache();
    if (!account.isCurrent()) return fail.accountChanged();
    if (!result.ok) return result;
  }
  logProfileSave({ userId, markOnboardingComplete: request.markOnboardingComplete });
  return SAVED;
}

/** Saves the mode and the national teams, and keeps the stored clubs, alerts and sports. */
export async function saveWorldCupModeToFanPassport(answers: WorldCupFieldsInput): Promise<Saved> {
  const write = await beginProfileWrite('saveWorldCupMode');
  if (!write.ok) return write;

  const { client, userId, account, fail } = write.data;
  const stored = await client
    .from('fan_passports')
    .select('world_cup_teams, world_cup_mode_enabled')
    .eq('user_id', userId)
    .maybeSingle();
  if (!account.isCurrent()) return fail.accountChanged();
  if (stored.error)
    return mapSupabaseWriteError(fail, stored.error, 'fan_passports', 'world_cup_mode_save_failed');

  const teams = parseProfileWorldCupTeams(stored.data?.world_cup_teams, stored.data?.world_cup_mode_enabled);
  const columns = buildWorldCupColumns({
    ...applyWorldCupAnswers(teams, answers),
    revision: (teams.revision ?? 0) + 1,
  });
  const { error } = await client
    .from('fan_passports')
    .upsert({ user_id: userId, ...columns }, { onConflict: 'user_id' });
  if (error) return mapSupabaseWriteError(fail, error, 'fan_passports', 'world_cup_mode_save_failed');

  invalidateUserBootstrapCache();
  return SAVED;
}
