import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { AppRefreshControl } from '@design/layout/AppRefreshControl';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useGuestHub } from '@/hooks/event-room/useGuestHub';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

import { FactLine } from '../FactLine';
import { PaneScroll } from '../PaneScroll';
import { SignInBar } from '../SignInBar';
import { GuestList } from './GuestList';
import { GuestResponseCard } from './GuestResponseCard';
import { HostUpdates } from './HostUpdates';

export function EventGuestHubPanel({ eventId, isVisible }: { eventId: string; isVisible: boolean }) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const isMember = useSessionOwnerId() !== null;
  const { hub, error, reload, ...writer } = useGuestHub(eventId, isVisible && isMember);
  const [isRefreshing, setIsRefreshing] = useState(false);

  function refresh() {
    setIsRefreshing(true);
    void reload().then(() => setIsRefreshing(false));
  }

  if (!isMember) {
    return (
      <>
        <PaneScroll>
          <EmptyState
            variant="card"
            icon="lock-closed-outline"
            title={t('guestHub.signInTitle')}
            body={t('guestHub.signInBody')}
          />
        </PaneScroll>
        <SignInBar label={t('common.signIn')} target={{ contentType: 'event', contentId: eventId }} />
      </>
    );
  }

  return (
    <>
      {/* Outside the scrolling part, so that the error is visible wherever the failed change was made. */}
      <InlineError message={error} onRetry={hub ? undefined : refresh} style={styles.error} />
      <PaneScroll
        testID="guest-hub"
        refreshControl={<AppRefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
      >
        {!hub && !error && <LoadingState variant="spinner" />}
        {hub && (
          <>
            <FactLine
              icon="calendar-outline"
              text={joinLine(
                formatEventTime(hub.startsAt, { timeZone: hub.timezone, namesZone: true }),
                hub.venue ?? (hub.city && localizeStoredCityName(hub.city, null, t)),
              )}
            />
            {/* Hosts don't need to RSVP, so don't ask them. A host who has an RSVP anyway can still
                change it. */}
            {(hub.myRsvp || (hub.takesAnswers && !hub.isHost)) && (
              <GuestResponseCard eventId={eventId} hub={hub} writer={writer} />
            )}
            <HostUpdates eventId={eventId} hub={hub} writer={writer} />
            <GuestList eventId={eventId} hub={hub} writer={writer} />
          </>
        )}
      </PaneScroll>
    </>
  );
}

const styles = StyleSheet.create({ error: { marginHorizontal: Spacing.screenPadding, marginTop: 12 } });
