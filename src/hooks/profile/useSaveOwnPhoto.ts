import { PROFILE_SAVE_FAILED_LABEL } from '@i18n/copy/profileStatus';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { Profile } from '@/domain/profile/profile';
import { showProfileAvatarPicker } from '@/stores/profile/profilePhotoPickers';
import { saveProfileDraft } from '@/stores/profile/saveProfileDraft';
import { showToast } from '@/stores/shell/useAppToastStore';

/** Changes the member's photo without the editor. */
export function useSaveOwnPhoto({ fanPassport }: Pick<Profile, 'fanPassport'>) {
  const { t } = useAppTranslation();

  async function save(avatarUrl: string) {
    const result = await saveProfileDraft({ fanPassport: { ...fanPassport, avatarUrl } }, 'fanPassport');
    const message = result.message ?? (result.ok ? null : PROFILE_SAVE_FAILED_LABEL);
    showToast(translateKnownCopy(message, t) ?? t('profile.fanPassportEdit.saved'));
  }

  return { changeAvatar: () => showProfileAvatarPicker((uri) => void save(uri)) };
}
