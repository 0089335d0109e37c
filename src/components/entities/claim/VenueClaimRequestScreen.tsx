import { useRouter } from 'expo-router';
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { TextField } from '@design/forms/TextField';
import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { Notice } from '@design/states/Notice';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { requestVenueClaim } from '@/services/professional/entityClaims';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

const FIELDS = [
  {
    name: 'businessEmail',
    placeholder: 'hello@yourvenue.com',
    keyboardType: 'email-address',
    autoCapitalize: 'none',
    autoComplete: 'email',
    maxLength: 320,
  },
  {
    name: 'businessPhone',
    placeholder: undefined,
    keyboardType: 'phone-pad',
    autoComplete: 'tel',
    maxLength: 60,
  },
  {
    name: 'websiteUrl',
    placeholder: 'https://',
    keyboardType: 'url',
    autoCapitalize: 'none',
    maxLength: 500,
  },
] as const;

const EMPTY_CLAIM = { businessEmail: '', businessPhone: '', websiteUrl: '', evidenceNote: '' };

interface VenueClaimRequestScreenProps {
  entityId: string;
  venueName?: string;
}

export function VenueClaimRequestScreen({ entityId, venueName }: VenueClaimRequestScreenProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const [claim, setClaim] = useState(EMPTY_CLAIM);
  const [error, setError] = useState<string>();
  const [isSubmitted, setSubmitted] = useState(false);
  const { running, attempt } = useSingleAttempt<'submit'>();
  const isFilled = Object.values(claim).some((text) => text.trim());
  useLeaveGuard(isFilled && !isSubmitted);

  const edit = (name: keyof typeof EMPTY_CLAIM) => (text: string) =>
    setClaim((last) => ({ ...last, [name]: text }));
  const submit = () =>
    attempt('submit', async () => {
      setError(undefined);
      const result = await requestVenueClaim({ entityId, ...claim });
      setSubmitted(result.ok);
      if (!result.ok) setError(result.error.userMessage);
    });

  return (
    <Screen
      title={t('entityProfile.venueClaim.title')}
      onBack={() => goBackOrHome(router)}
      closed={running !== null}
      testID="venue-claim"
      footer={
        !isSubmitted && (
          <>
            <InlineError message={error} />
            <OvActionButton
              label={t('entityProfile.venueClaim.submit')}
              disabled={!isFilled}
              busy={running !== null}
              onPress={() => void submit()}
              testID="venue-claim-submit"
            />
          </>
        )
      }
    >
      <Text variant="body" color="v3TextSecondary">
        {t('entityProfile.venueClaim.body', { name: venueName ?? t('entityProfile.venueClaim.thisVenue') })}
      </Text>
      {isSubmitted ? (
        <Notice
          tone="success"
          title={t('entityProfile.venueClaim.pendingTitle')}
          message={t('entityProfile.venueClaim.pendingBody')}
          testID="venue-claim-pending"
        />
      ) : (
        <>
          {FIELDS.map(({ name, ...field }) => (
            <TextField
              key={name}
              {...field}
              label={t(`entityProfile.venueClaim.${name}`)}
              value={claim[name]}
              onChangeText={edit(name)}
            />
          ))}
          <TextField
            multiline
            label={t('entityProfile.venueClaim.evidence')}
            placeholder={t('entityProfile.venueClaim.evidencePlaceholder')}
            value={claim.evidenceNote}
            onChangeText={edit('evidenceNote')}
            maxLength={2000}
          />
        </>
      )}
    </Screen>
  );
}
