/*
 * Collects a name, a city and a short text, and sends them as a request for a promoter profile.
 * The screen has two views: the form, and a confirmation that replaces it once the request
 * succeeds. A failed request keeps the form and its text, with the error above the button, so the
 * user can try again. There is no way back from the confirmation to the form within one mount, as
 * isDone is never reset.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { TextField } from '@design/forms/TextField';
import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { claimMyPromoterEntity } from '@/services/professional/promoterProfile';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { ProfileRequested } from './ProfileRequested';

export function BecomePromoterScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { running, attempt } = useSingleAttempt<'claim'>();
  const [displayName, setDisplayName] = useState('');
  const [cityName, setCityName] = useState('');
  const [bio, setBio] = useState('');
  const [error, setError] = useState<string>();
  const [isDone, setDone] = useState(false);
  // Joining the three fields lets one test cover them all: any visible character in any field
  // turns the guard on, while spaces alone don't. Once isDone is true the guard goes off, although
  // the typed text is still in state; without that test it would still be on at the confirmation.
  useLeaveGuard(!isDone && Boolean((displayName + cityName + bio).trim()));

  // The button requires a name with at least one visible character, while city and bio may be
  // empty. The values are sent as typed, without trimming.
  const submit = () =>
    void attempt('claim', async () => {
      // Removes the previous error first, so an old message isn't shown while a new attempt runs.
      setError(undefined);
      const result = await claimMyPromoterEntity({ displayName, cityName, bio });
      if (result.ok) setDone(true);
      else setError(result.error.userMessage);
    });

  if (isDone)
    return (
      <ProfileRequested
        icon="megaphone-outline"
        title={t('settings.becomePromoter.successTitle')}
        body={t('settings.becomePromoter.successBody')}
        testID="become-promoter"
      />
    );

  return (
    <Screen
      title={t('settings.becomePromoter.title')}
      onBack={() => goBackOrHome(router)}
      closed={running !== null}
      footer={
        <>
          <InlineError message={error} />
          <OvActionButton
            label={t('settings.becomePromoter.submit')}
            disabled={!displayName.trim()}
            busy={running !== null}
            onPress={submit}
          />
        </>
      }
      testID="become-promoter"
    >
      <Text variant="body" color="v3TextSecondary">
        {t('settings.becomePromoter.body')}
      </Text>
      <TextField
        label={t('settings.becomePromoter.nameLabel')}
        placeholder={t('settings.becomePromoter.namePlaceholder')}
        value={displayName}
        onChangeText={setDisplayName}
        maxLength={200}
      />
      <TextField
        label={t('settings.becomePromoter.cityLabel')}
        placeholder={t('settings.becomePromoter.cityPlaceholder')}
        value={cityName}
        onChangeText={setCityName}
        maxLength={120}
      />
      <TextField
        multiline
        label={t('settings.becomePromoter.bioLabel')}
        placeholder={t('settings.becomePromoter.bioPlaceholder')}
        value={bio}
        onChangeText={setBio}
        maxLength={2000}
      />
    </Screen>
  );
}
