import { TextField } from '@design/forms/TextField';
import { filteredField } from '@design/keyboard/filteredField';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { BIO_MAX_LENGTH } from '@/domain/profile/editor/passportDraft';
import type { FanPassportEditor } from '@/hooks/profile/useFanPassportEditor';

export function AboutSection({ draft, edit, error }: FanPassportEditor) {
  const { t } = useAppTranslation();
  const errorOf = (field: string) => (error?.field === field ? error.message : undefined);
  return (
    <>
      <TextField
        multiline
        showCount
        label={t('profile.fanPassportEdit.bioOptional')}
        placeholder={t('profile.fanPassportEdit.bioPlaceholder')}
        value={draft.bio}
        maxLength={BIO_MAX_LENGTH}
        onChangeText={(bio) => edit({ bio })}
      />
      <TextField
        label={t('profile.fanPassportEdit.location')}
        placeholder={t('profile.fanPassportEdit.locationPlaceholder')}
        value={draft.location}
        onChangeText={(location) => edit({ location })}
      />
      <TextField
        label={t('profile.fanPassportEdit.websiteOptional')}
        value={draft.websiteUrl}
        keyboardType="url"
        autoCapitalize="none"
        autoCorrect={false}
        error={errorOf('websiteUrl')}
        onChangeText={(websiteUrl) => edit({ websiteUrl })}
      />
      <TextField
        label={t('profile.fanPassportEdit.instagramOptional')}
        value={draft.instagramHandle}
        autoCapitalize="none"
        autoCorrect={false}
        {...filteredField}
        error={errorOf('instagramHandle')}
        onChangeText={(text) => edit({ instagramHandle: text.replace(/^@+/, '') })}
      />
    </>
  );
}
