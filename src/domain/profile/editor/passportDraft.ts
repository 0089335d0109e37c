import { trimToEmpty } from '@/core/text/trim';

import { normalizeInstagramHandle, normalizeWebsiteUrl } from '../passportFields';
import type { FanPassport, Profile } from '../profile';
import type { ProfileSaveDraft } from '../saveVerification';
import { dedupeCulturePreferences } from '../taste/taxonomyLabels';
import { normalizeUsernameInput } from '../usernames';
import { describeHomeLocation, parseFanPassportLocationInput } from './homeLocation';

export const DISPLAY_NAME_MAX_LENGTH = 30;
export const BIO_MAX_LENGTH = 120;
const DISPLAY_NAME_MIN_LENGTH = 2;

/** Contains texts as the member typed them. `buildFanPassportSave` normalizes them. */
export type FanPassportDraft = Pick<
  Profile,
  'interestClusters' | 'tribes' | 'languages' | 'cultures' | 'scenePassport'
> &
  Record<
    | 'displayName'
    | 'username'
    | 'pronouns'
    | 'bio'
    | 'websiteUrl'
    | 'instagramHandle'
    | 'location'
    | 'avatarUrl'
    | 'coverUrl',
    string
  >;

export function readFanPassportDraft(profile: Profile): FanPassportDraft {
  const { fanPassport, interestClusters, tribes, languages, cultures, scenePassport } = profile;
  return {
    displayName: fanPassport.displayName,
    username: normalizeUsernameInput(fanPassport.username),
    pronouns: fanPassport.pronouns ?? '',
    bio: fanPassport.bio ?? '',
    websiteUrl: fanPassport.websiteUrl ?? '',
    instagramHandle: fanPassport.instagramHandle ?? '',
    location: describeHomeLocation(fanPassport.location),
    avatarUrl: fanPassport.avatarUrl ?? '',
    coverUrl: fanPassport.coverUrl ?? '',
    interestClusters,
    tribes,
    languages,
    cultures: dedupeCulturePreferences(cultures),
    scenePassport,
  };
}

export function canSaveEditFanPassport({ displayName, bio }: FanPassportDraft): boolean {
  const { length } = displayName.trim();
  return (
    length >= DISPLAY_NAME_MIN_LENGTH && length <= DISPLAY_NAME_MAX_LENGTH && bio.length <= BIO_MAX_LENGTH
  );
}

export function findBadLink({
  websiteUrl,
  instagramHandle,
}: FanPassportDraft): 'websiteUrl' | 'instagramHandle' | null {
  if (websiteUrl.trim() && !normalizeWebsiteUrl(websiteUrl)) return 'websiteUrl';
  return instagramHandle.trim() && !normalizeInstagramHandle(instagramHandle) ? 'instagramHandle' : null;
}

export function buildFanPassportSave(
  { fanPassport }: Profile,
  draft: FanPassportDraft,
  edits: Partial<FanPassportDraft>,
): ProfileSaveDraft {
  const { interestClusters, tribes, languages, cultures, scenePassport } = draft;
  const username = normalizeUsernameInput(draft.username);
  const passport: FanPassport = {
    displayName: draft.displayName.trim(),
    username: username ? `@${username}` : fanPassport.username,
    bio: draft.bio.trim(),
    pronouns: draft.pronouns || undefined,
    avatarUrl: draft.avatarUrl || undefined,
    // An empty address removes the stored cover.
    coverUrl: draft.coverUrl,
    websiteUrl: normalizeWebsiteUrl(draft.websiteUrl) ?? undefined,
    instagramHandle: normalizeInstagramHandle(draft.instagramHandle) ?? undefined,
    location: trimToEmpty(draft.location)
      ? parseFanPassportLocationInput(draft.location)
      : fanPassport.location,
  };
  const pickEdited = <Fields extends object>(fields: Fields) =>
    Object.fromEntries(Object.entries(fields).filter(([field]) => field in edits)) as Partial<Fields>;

  return {
    fanPassport: { ...fanPassport, ...pickEdited(passport) },
    ...pickEdited({ interestClusters, tribes, languages, cultures, scenePassport }),
  };
}
