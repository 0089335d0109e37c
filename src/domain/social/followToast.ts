import type { Translate } from '@i18n/translationKey';

import { hasMeaningfulProfileDisplayName } from '@/domain/profile/displayNames';

export function buildFollowToastMessage(
  action: 'follow' | 'unfollow',
  displayName: string,
  t: Translate,
): string {
  const key = action === 'follow' ? 'follow.toastFollowing' : 'follow.toastUnfollowed';
  return hasMeaningfulProfileDisplayName(displayName)
    ? t(`${key}Named`, { name: displayName.trim() })
    : t(key);
}
