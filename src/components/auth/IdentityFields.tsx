import { useRef } from 'react';
import type { TextInput } from 'react-native';

import { TextField } from '@design/forms/TextField';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isSuggestedUsername, USERNAME_MAX_LENGTH, USERNAME_MIN_LENGTH } from '@/domain/profile/usernames';

const DISPLAY_NAME_MAX_LENGTH = 50;

interface IdentityFieldsProps {
  displayName: string;
  handle: string;
  displayNameError?: string | null;
  handleError?: string | null;
  onChangeDisplayName: (displayName: string) => void;
  onChangeHandle: (handle: string) => void;
  onSubmit: () => void;
}

export function IdentityFields(props: IdentityFieldsProps) {
  const { t } = useAppTranslation();
  const handleInput = useRef<TextInput>(null);

  return (
    <>
      <TextField
        label={t('auth.identity.nameLabel')}
        placeholder={t('auth.identity.namePlaceholder')}
        error={props.displayNameError}
        icon="person-outline"
        value={props.displayName}
        onChangeText={props.onChangeDisplayName}
        maxLength={DISPLAY_NAME_MAX_LENGTH}
        autoCapitalize="words"
        autoComplete="name"
        returnKeyType="next"
        onSubmitEditing={() => handleInput.current?.focus()}
      />
      <TextField
        ref={handleInput}
        label={t('auth.identity.usernameLabel')}
        placeholder={t('auth.identity.usernamePlaceholder')}
        hint={t('auth.identity.usernameHint', { min: USERNAME_MIN_LENGTH, max: USERNAME_MAX_LENGTH })}
        error={props.handleError}
        icon="at"
        value={props.handle}
        onChangeText={props.onChangeHandle}
        selectTextOnFocus={isSuggestedUsername(props.handle, props.displayName)}
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="done"
        onSubmitEditing={props.onSubmit}
      />
    </>
  );
}
