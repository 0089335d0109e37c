/*
 * Builds the translated message for a follow or an unfollow. A name that passes the profile check
 * selects the `Named` variant of the key and is trimmed and localized; otherwise the plain key is
 * used.
 */
import type { Translate } from '@i18n/translationKey';

import { hasMeaningfulProfileDisplayName } from '@/domain/profile/displayNames';

import type { FollowSubject } from './followItem';
import { localizeSubjectName } from './subjectNames';

export function buildFollowToastMessage(
  action: 'follow' | 'unfollow',
  { subjectType, displayName }: Pick<FollowSubject, 'subjectType' | 'displayName'>,
  t: Translate,
): string {
  const key = action === 'follow' ? 'follow.toastFollowing' : 'follow.toastUnfollowed';
  return hasMeaningfulProfileDisplayName(displayName)
    ? t(`${key}Named`, { name: localizeSubjectName(subjectType, displayName.trim(), t) })
    : t(key);
}
