/*
 * Gathers the details of an organization that isn't listed yet and hands a ready request to its
 * parent. The name follows the search text until the user edits it, so a search without hits needs
 * no retyping. The parent runs the request and passes isBusy and error back, so the form itself
 * never learns the result directly.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { TextField } from '@design/forms/TextField';
import { InlineError } from '@design/states/InlineError';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { BackendResult } from '@/core/backend/result';
import { useCreatePublishAttemptId } from '@/hooks/forms/useCreatePublishAttemptId';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { requestNewOrganizationEntity } from '@/services/professional/organizationClaims';

interface NewOrganizationFormProps {
  suggestedName: string;
  isBusy: boolean;
  error: string | undefined;
  /**
   * Receives a function and not a promise, so the request doesn't start until the parent calls it.
   */
  onSend: (send: () => Promise<BackendResult<string>>) => void;
}

export function NewOrganizationForm({ suggestedName, isBusy, error, onSend }: NewOrganizationFormProps) {
  const { t } = useAppTranslation();
  // Undefined until the user edits the name. After that the typed text counts, even when empty,
  // and later searches no longer change it.
  const [typedName, setTypedName] = useState<string>();
  const [cityName, setCityName] = useState('');
  const [websiteUrl, setWebsiteUrl] = useState('');
  const [instagramUrl, setInstagramUrl] = useState('');
  // The id is fetched inside the send callback, at the moment of sending, and goes along as the id
  // of the request.
  const attemptId = useCreatePublishAttemptId();
  const name = typedName ?? suggestedName;
  // Checks typedName rather than name, so a name that was only suggested by the search doesn't
  // count as unsaved work. Text made of spaces trims to an empty string and doesn't count either.
  useLeaveGuard([typedName, cityName, websiteUrl, instagramUrl].some((text) => text?.trim()));
  // Shared by the website and Instagram fields. The const assertion keeps 'url' and 'none' as
  // literal types; as plain strings they wouldn't fit props that accept only certain values.
  const address = {
    placeholder: 'https://',
    inputMode: 'url',
    autoCapitalize: 'none',
    autoCorrect: false,
    maxLength: 500,
  } as const;

  return (
    <View style={styles.form} testID="new-organization">
      <SectionHeader
        title={t('settings.claimOrganization.addTitle')}
        subtitle={t('settings.claimOrganization.addBody')}
      />
      <TextField
        label={t('settings.claimOrganization.name')}
        value={name}
        onChangeText={setTypedName}
        maxLength={200}
      />
      <TextField
        label={t('settings.claimOrganization.city')}
        value={cityName}
        onChangeText={setCityName}
        maxLength={120}
      />
      <TextField
        {...address}
        label={t('settings.claimOrganization.website')}
        value={websiteUrl}
        onChangeText={setWebsiteUrl}
      />
      <TextField
        {...address}
        label={t('settings.claimOrganization.instagram')}
        value={instagramUrl}
        onChangeText={setInstagramUrl}
      />
      <InlineError message={error} />
      <OvActionButton
        tone="secondary"
        label={t('settings.claimOrganization.add')}
        disabled={!name.trim()}
        busy={isBusy}
        onPress={() =>
          onSend(() =>
            requestNewOrganizationEntity({
              id: attemptId.peekOrCreate(),
              name,
              cityName,
              websiteUrl,
              instagramUrl,
            }),
          )
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: 16, marginTop: 16 } });
