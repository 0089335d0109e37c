import { PROFILE_PRIVATE_SHARE_DENIED } from '@i18n/copy/profileStatus';
import { t } from '@i18n/i18n';

import {
  type ProfileShareInput,
  profileSurfaceToShareEntity,
} from '@/domain/profile/public/profileShareEntity';
import { showAppAlert } from '@/platform/feedback/alerts';
import { openCanonicalShareSheet } from '@/stores/share/useEventShareSheetStore';

export function shareProfile(profile: ProfileShareInput): boolean {
  const entity = profileSurfaceToShareEntity(profile);
  if (entity) openCanonicalShareSheet(entity, profile.viewerIsOwner ? 'profile_self' : 'profile_public');
  else showAppAlert(t('share.profilePrivateTitle'), t(PROFILE_PRIVATE_SHARE_DENIED));
  return entity !== null;
}
