import { PROFILE_SAVE_FAILED_LABEL } from '@i18n/copy/profileStatus';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { FanPassport, Profile } from '@/domain/profile/profile';
import { showProfileAvatarPicker, showProfileCoverPicker } from '@/stores/profile/profilePhotoPickers';
import { saveProfileDraft } from '@/stores/profile/saveProfileDraft';
import { showPhotoMessage } from '@/stores/profile/showPhotoMessage';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { showToast } from '@/stores/shell/useAppToastStore';

export function useSaveOwnPhoto({ fanPassport }: Pick<Profile, 'fanPassport'>) {
  const { t } = useAppTranslation();

  async function save(photo: Partial<FanPassport>) {
    // Picking a photo can take a while. Use the current profile, which may have been reloaded since.
    const { profile } = useProfileStore.getState();
    const current = profile?.fanPassport ?? fanPassport;
    const result = await saveProfileDraft({ fanPassport: { ...current, ...photo } }, 'fanPassport');
    if (result.message) showPhotoMessage(result.message);
    else showToast(t(result.ok ? 'profile.fanPassportEdit.saved' : PROFILE_SAVE_FAILED_LABEL));
  }

  return {
    changeAvatar: () => showProfileAvatarPicker((avatarUrl) => void save({ avatarUrl })),
    changeCover: () =>
      showProfileCoverPicker(
        (coverUrl) => void save({ coverUrl }),
        fanPassport.coverUrl ? () => void save({ coverUrl: '' }) : undefined,
      ),
  };
}
