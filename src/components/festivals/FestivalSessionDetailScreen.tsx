/*
 * Shows one festival set: its status, time and stage on top, and its room with tabs below. The set
 * is looked up by id in the festival's programme, so the screen has no request of its own for it.
 * While the programme loads or has failed, the frame stays up with the schedule's status, and the
 * rest fills in once the set is found. Saving goes through the session actions, and sharing opens
 * the share sheet with the festival's link.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Screen } from '@design/layout/Screen';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FactLine } from '@/components/event-room/FactLine';
import { EventNotFoundState } from '@/components/events/EventNotFoundState';
import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { isUuid } from '@/core/text/uuid';
import { joinLine } from '@/domain/events/labels/displayText';
import type { FestivalSession } from '@/domain/festivals/festivalSession';
import { formatFestivalDayLabel, formatFestivalSessionTimeRange } from '@/domain/festivals/scheduleRules';
import { buildEventShareUrl } from '@/domain/share/shareUrls';
import { useRoomScope } from '@/hooks/event-room/useRoomScope';
import { useFestivalScheduleSessions } from '@/hooks/festivals/useFestivalScheduleSessions';
import { useFestivalTitle } from '@/hooks/festivals/useFestivalTitle';
import { useSessionActions } from '@/hooks/festivals/useSessionActions';
import { useClock } from '@/hooks/shell/useClock';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { openCanonicalShareSheet } from '@/stores/share/useEventShareSheetStore';

import { ScheduleStatus } from './ScheduleStatus';
import { SessionRoom } from './SessionRoom';
import { SaveSessionButton } from './SessionRow';
import { SessionStatusBadge } from './SessionStatusBadge';

type FestivalSessionDetailScreenProps = { parentEventId: string; sessionId: string; parentTitle?: string };

/** Takes the performance from the cached programme, so that this screen also works offline. */
export function FestivalSessionDetailScreen({
  parentEventId,
  sessionId,
  parentTitle,
}: FestivalSessionDetailScreenProps) {
  const { t, language } = useAppTranslation();
  const router = useRouter();
  // Used in the header, the place line and the shared title, so it always needs some text; the
  // generic word stands in while no title is known.
  const festival = useFestivalTitle(parentEventId, parentTitle) ?? t('festivalHub.festival');
  const schedule = useFestivalScheduleSessions(parentEventId);
  const { toggleSave } = useSessionActions(parentEventId, parentTitle);
  const scope = useRoomScope(sessionId);
  const nowMs = useClock();
  // Undefined while the programme has not arrived, and also when it holds no set with this id. The
  // checks further down tell these cases apart.
  const session = schedule.sessions.find(({ id }) => id === sessionId);
  const goBack = () => goBackOrHome(router);

  // Takes the set as a parameter because the outer one may be undefined, and a check made in the
  // markup does not narrow it inside this function. The link and the entity id are the festival's;
  // the set itself shows only in the title, time and stage.
  function share(set: FestivalSession) {
    openCanonicalShareSheet(
      {
        entityType: 'event',
        entityId: parentEventId,
        title: t('festivalHub.shareTitle', { artist: set.artistName, festival }),
        whenLabel: formatFestivalSessionTimeRange(set, language),
        locationLabel: set.stageName,
        canonicalUrl: buildEventShareUrl(parentEventId),
      },
      'festival_session',
    );
  }

  // This check has to follow the hooks above, since returning earlier would change how many of
  // them run between renders.
  if (!isUuid(parentEventId)) return <EventNotFoundState />;
  // Says "missing" only when loading has ended without an error. After a failed load the set may
  // well exist, so the screen below keeps its status and retry instead.
  if (!session && !schedule.loading && !schedule.error)
    return <RouteNotFoundState message={t('festivalHub.sessionMissing')} onBack={goBack} />;

  // Until the set is found, the title is the festival's name and the header has no buttons. The
  // room is keyed by its scope, so a change of scope mounts a new room and none of the old one's
  // component state carries over.
  return (
    <Screen
      scroll={false}
      title={session?.artistName ?? festival}
      onBack={goBack}
      testID="festival-session-detail"
      actions={
        session && (
          <>
            <SaveSessionButton session={session} onToggleSave={toggleSave} />
            <IconButton
              icon="share-outline"
              accessibilityLabel={t('common.share')}
              onPress={() => share(session)}
            />
          </>
        )
      }
    >
      <View style={styles.summary}>
        <ScheduleStatus schedule={schedule} />
        {session && (
          <>
            <SessionStatusBadge session={session} nowMs={nowMs} />
            <FactLine
              icon="time-outline"
              text={joinLine(
                formatFestivalDayLabel(session.festivalDay, language),
                formatFestivalSessionTimeRange(session, language),
              )}
            />
            <FactLine icon="location-outline" text={joinLine(session.stageName, festival)} />
          </>
        )}
      </View>
      {session && <SessionRoom key={scope} session={session} />}
    </Screen>
  );
}

const styles = StyleSheet.create({
  summary: { gap: 6, paddingHorizontal: Spacing.screenPadding, paddingBottom: 8 },
});
