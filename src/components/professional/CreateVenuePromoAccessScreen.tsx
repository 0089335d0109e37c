/*
 * Lets a member ask for access to promote venues and shows where such a request stands. The access
 * hook reports sign-in, loading, failure, grant and pending request, and the screen turns these
 * into a single card, or into the request form when none applies. The form sends the notes through
 * the hook's requestAccess and reports the outcome itself, as an inline error or an alert.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { TextField } from '@design/forms/TextField';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatVenuePromoAccessGrantLabel } from '@/domain/professional/venuePromoAccess';
import { isWorldCupEntryPointsEnabled } from '@/domain/worldCup/tournament/campaign';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useVenuePromoAccess } from '@/hooks/professional/useVenuePromoAccess';
import { showAppAlert } from '@/platform/feedback/alerts';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

/**
 * Turns the result of a request into the stem of its copy keys: already_granted gives
 * alreadyGrantedTitle and alreadyGrantedBody. A new result needs an entry here and both texts.
 */
const ANSWERS = {
  submitted: 'success',
  already_granted: 'alreadyGranted',
  already_pending: 'pending',
} as const;

export function CreateVenuePromoAccessScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const access = useVenuePromoAccess();
  const { requireAuthAction } = useRequireAuthAction();
  // Venues can only be promoted during the World Cup campaign.
  const isOpen = isWorldCupEntryPointsEnabled();

  // The first check that holds decides what is drawn, so their order matters. A signed-in member
  // whose access has loaded, with no grant but a pending request, passes the first four checks and
  // gets the hourglass card.
  function drawContent() {
    if (!access.isAuthenticated)
      return (
        <EmptyState
          variant="card"
          icon="person-circle-outline"
          title={t('create.matchday.venuePromoRequest.signInTitle')}
          body={t('create.matchday.venuePromoRequest.authMessage')}
          actionLabel={t('common.signIn')}
          onAction={() => void requireAuthAction(access.refresh, { actionType: 'create_event' })}
        />
      );
    // Tested before the outcomes below, so that neither a failure nor the form shows while access
    // is still loading.
    if (access.isLoading) return <LoadingState variant="skeleton" bleeds />;
    if (access.hasFailed)
      return (
        <EmptyState
          variant="card"
          icon="cloud-offline-outline"
          title={t('professionalHome.verifyError.title')}
          body={t('professionalHome.verifyError.body')}
          actionLabel={t('common.tryAgain')}
          onAction={access.refresh}
        />
      );
    // A grant outranks a pending request. Outside the campaign the card still describes the grant,
    // but has no label for the action that starts a promotion.
    if (access.canCreate)
      return (
        <EmptyState
          variant="card"
          icon="checkmark-circle-outline"
          title={t('create.matchday.venuePromoRequest.grantedTitle')}
          body={formatVenuePromoAccessGrantLabel(access.grant)}
          actionLabel={isOpen ? t('create.matchday.venuePromoRequest.start') : undefined}
          onAction={() => router.replace('/create/world-cup/venue-promo')}
        />
      );
    if (access.hasPendingRequest)
      return (
        <EmptyState
          variant="card"
          icon="hourglass-outline"
          title={t('create.matchday.venuePromoRequest.pendingTitle')}
          body={t('create.matchday.venuePromoRequest.pendingBody')}
        />
      );
    // Being a component of its own, the form keeps its notes and error only while it is drawn; as
    // soon as another state takes its place, they are gone.
    return <RequestForm onRequest={access.requestAccess} />;
  }

  return (
    <Screen
      title={t('create.matchday.venuePromoRequest.title')}
      onBack={() => goBackOrHome(router)}
      testID="venue-promo-access"
    >
      <Text variant="body" color="v3TextSecondary">
        {t(`create.matchday.venuePromoRequest.${isOpen ? 'body' : 'offSeasonBody'}`)}
      </Text>
      {drawContent()}
    </Screen>
  );
}

interface RequestFormProps {
  /**
   * Taken from the hook's return type, so a change to requestAccess shows up here as a type error
   * instead of a silent mismatch.
   */
  onRequest: ReturnType<typeof useVenuePromoAccess>['requestAccess'];
}

function RequestForm({ onRequest }: RequestFormProps) {
  const { t } = useAppTranslation();
  const [notes, setNotes] = useState('');
  const [error, setError] = useState<string>();
  const { running, attempt } = useSingleAttempt<'request'>();
  // Leaving is guarded only once there is real text to lose, so spaces alone don't count.
  useLeaveGuard(Boolean(notes.trim()));

  // While the attempt runs, running isn't null, which locks the text field and marks the button as
  // busy, so the notes on screen stay the ones that were sent.
  const request = () =>
    void attempt('request', async () => {
      // Clears the message of an earlier attempt, which would otherwise stay visible during the
      // new one.
      setError(undefined);
      const result = await onRequest(notes);
      // A failure comes back as a result with ok set to false. Returning here skips the alert and
      // leaves the notes in the field for another try.
      if (!result.ok) return setError(result.error.userMessage);
      const answer = ANSWERS[result.data];
      showAppAlert(
        t(`create.matchday.venuePromoRequest.${answer}Title`),
        t(`create.matchday.venuePromoRequest.${answer}Body`),
      );
    });

  return (
    <>
      <TextField
        multiline
        label={t('create.matchday.venuePromoRequest.notesLabel')}
        placeholder={t('create.matchday.venuePromoRequest.notesPlaceholder')}
        value={notes}
        onChangeText={setNotes}
        editable={running === null}
        maxLength={2000}
      />
      <InlineError message={error} />
      <OvActionButton
        label={t('create.matchday.venuePromoRequest.submit')}
        busy={running !== null}
        disabled={!notes.trim()}
        onPress={request}
      />
    </>
  );
}
