/*
 * Compares a profile that was loaded again after saving with the draft that was saved, and names
 * the fields that differ. Values are normalized on both sides first, so differences in list order
 * or in the case of a username don't count as failures. Fields that the draft leaves out are
 * skipped. travelMode and scenePassport have no check here, so a verified result says nothing
 * about them.
 */
import { collapseWhitespace } from '@/core/text/trim';

import type { Profile } from './profile';

/** Each field that is set contains its whole new value, and not only the parts that the member changed. */
export type ProfileSaveDraft = Partial<
  Pick<
    Profile,
    | 'fanPassport'
    | 'travelMode'
    | 'upForRandom'
    | 'interestClusters'
    | 'tribes'
    | 'languages'
    | 'cultures'
    | 'scenePassport'
    | 'worldCupTeams'
  >
>;

/**
 * Sorts a copy, because sort would change the caller's array. Order is ignored but duplicates
 * count: b, a gives "a|b", and a, a, b gives "a|a|b".
 */
const sorted = (keys: readonly string[]) => [...keys].sort().join('|');
const idsOf = (items: readonly { id: string }[] = []) => sorted(items.map(({ id }) => id));
const trimmed = (text: string | null | undefined) => text?.trim() ?? '';
/** The backend joins spaces and empty lines, and removes invisible characters. */
const visible = (text: string | null | undefined) => collapseWhitespace((text ?? '').replace(/\p{Cf}/gu, ''));
/**
 * The second trim removes spaces that followed the @ sign: "@ Fan_One" becomes "fan_one".
 */
const handleOf = (username: string | null | undefined) =>
  trimmed(username).replace(/^@+/, '').trim().toLowerCase();

/**
 * Puts national and club teams into one sorted list, so the comparison covers which codes are
 * present and not which role each team has. A team without a code is left out.
 */
function teamCodesOf({ primaryTeam, followedTeams, primaryClubTeam, clubTeams }: Profile['worldCupTeams']) {
  const teams = [primaryTeam, ...(followedTeams ?? []), primaryClubTeam, ...(clubTeams ?? [])];
  return sorted(teams.flatMap((team) => team?.code || []));
}

/** `profile` is the profile as loaded after saving. */
export function verifyProfileSaveDraft(
  profile: Profile | null,
  draft: ProfileSaveDraft,
): { verified: boolean; mismatches: string[] } {
  // A profile that couldn't be loaded again counts as unverified, since there is nothing to
  // compare the draft with.
  if (!profile) return { verified: false, mismatches: ['profile_missing_after_reload'] };
  const {
    fanPassport: wanted,
    interestClusters,
    tribes,
    cultures,
    languages,
    upForRandom,
    worldCupTeams,
  } = draft;
  const stored = profile.fanPassport;
  // A check is undefined if the draft lacks the field, which counts as no difference. A blank
  // username or city in the draft isn't compared, but a blank name or bio is: an empty bio against
  // a stored "Hi" is a mismatch.
  const checks: [string, boolean | undefined][] = [
    ['fanPassport.displayName', wanted && visible(wanted.displayName) !== visible(stored.displayName)],
    [
      'fanPassport.username',
      wanted && handleOf(wanted.username) !== '' && handleOf(wanted.username) !== handleOf(stored.username),
    ],
    ['fanPassport.bio', wanted && visible(wanted.bio) !== visible(stored.bio)],
    [
      'fanPassport.location.city',
      wanted &&
        trimmed(wanted.location.city) !== '' &&
        trimmed(wanted.location.city) !== trimmed(stored.location.city),
    ],
    ['interestClusters', interestClusters && idsOf(interestClusters) !== idsOf(profile.interestClusters)],
    ['tribes', tribes && idsOf(tribes) !== idsOf(profile.tribes)],
    ['cultures', cultures && idsOf(cultures) !== idsOf(profile.cultures)],
    [
      'languages',
      languages &&
        sorted(languages.map(({ code }) => code)) !== sorted(profile.languages.map(({ code }) => code)),
    ],
    ['upForRandom.enabled', upForRandom && upForRandom.enabled !== profile.upForRandom.enabled],
    ['worldCupTeams', worldCupTeams && teamCodesOf(worldCupTeams) !== teamCodesOf(profile.worldCupTeams)],
  ];
  const mismatches = checks.flatMap(([name, differs]) => (differs ? [name] : []));
  return { verified: mismatches.length === 0, mismatches };
}
