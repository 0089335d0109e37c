import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Notice } from '@design/states/Notice';
import { Badge } from '@design/surfaces/Badge';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import type { AppLanguage } from '@i18n/languages';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FactLine } from '@/components/event-room/FactLine';
import { CLOCK_TIME, resolveFormatterLocale } from '@/core/format/dateText';
import { getDateTimeFormat } from '@/core/time/formatters';
import { parseInstant } from '@/core/time/instants';
import { isOneOf } from '@/core/values/read';
import { OWNER_STATUSES } from '@/domain/create/managedStatus';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { useHostStudioActions } from '@/hooks/create/useHostStudioActions';
import type { CreatorStudioHostEvent } from '@/services/create/hostStudioEvent';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';

import { EventCover } from '../EventCover';
import { StatusBadge } from '../manage/StatusBadge';
import { HostEventNumbers } from './HostEventNumbers';

/** Explains why fewer people can see the event than its host may think. */
function findNote({ managedStatus, reviewStatus }: CreatorStudioHostEvent) {
  if (managedStatus === 'draft') return 'draftNote';
  if (managedStatus === 'refused') return 'refusedNote';
  if (managedStatus === 'removed') return 'removedNote';
  if (managedStatus === 'merged') return 'mergedNote';
  const isAwaited = managedStatus === 'needs_review' || isOneOf(managedStatus, OWNER_STATUSES);
  return isAwaited && reviewStatus !== 'approved' ? 'reviewNote' : null;
}

const START_FIELDS = { weekday: 'short', month: 'short', day: 'numeric', ...CLOCK_TIME } as const;

function formatHostEventStart(startsAt: string | null, language: AppLanguage, timeZone: string): string {
  const start = parseInstant(startsAt);
  const format = getDateTimeFormat(resolveFormatterLocale(language), { ...START_FIELDS, timeZone });
  return start === null ? '—' : format.format(start);
}

export function HostEventOverview({ event }: { event: CreatorStudioHostEvent }) {
  const { t, language } = useAppTranslation();
  const router = useRouter();
  const { id, title, managedStatus, visibility, permissions, sourceUrl, sourceName } = event;
  const { onEdit, onInvite, onShare, onLeave } = useHostStudioActions(event);
  const note = findNote(event);
  // Then nobody can open the event's page or room, not even its host.
  const isClosed = isOneOf(managedStatus, ['hidden', 'deleted', 'removed']);

  return (
    <>
      <EventCover eventId={id} imageUrl={event.imageUrl} displaySize="hero" style={styles.cover} />
      <View style={styles.badges}>
        <StatusBadge status={managedStatus} />
        {visibility !== 'public' && (
          <Badge tone="neutral" label={t(`create.manage.visibility.${visibility}`)} />
        )}
        {!permissions.owner && <Badge label={t('create.hostStudio.coHost')} />}
      </View>
      <View style={styles.facts}>
        <Text variant="sectionHeading">{title}</Text>
        <FactLine
          icon="calendar-outline"
          text={formatHostEventStart(event.startsAt, language, event.timezone)}
        />
        <FactLine
          icon="location-outline"
          text={joinLine(event.venueName, localizeStoredCityName(event.cityName ?? '', null, t))}
        />
      </View>
      {note && <Notice tone="warning" message={t(`create.hostStudio.${note}`)} />}
      <HostEventNumbers event={event} />

      {!isClosed && (
        <ListGroup>
          {(permissions.guests || permissions.announcements) && (
            <ListRow
              icon="people-outline"
              title={t('create.hostStudio.guests')}
              subtitle={t('create.hostStudio.guestsHint')}
              onPress={() => router.push({ pathname: '/event/[id]/guests', params: { id, title } })}
              testID="host-studio-guests"
            />
          )}
          {permissions.guests && onInvite && (
            <ListRow
              icon="person-add-outline"
              title={t('create.hostStudio.invite')}
              onPress={onInvite}
              testID="host-studio-invite"
            />
          )}
          {onEdit && (
            <ListRow icon="create-outline" title={t('create.manage.actions.edit')} onPress={onEdit} />
          )}
          {permissions.owner && (
            <ListRow
              icon="settings-outline"
              title={t('create.manage.actions.settings')}
              onPress={() => router.push({ pathname: '/create/settings/[eventId]', params: { eventId: id } })}
              testID="host-studio-settings"
            />
          )}
          {onShare && (
            <ListRow
              icon="share-outline"
              title={t('create.hostStudio.share')}
              onPress={onShare}
              testID="host-studio-share"
            />
          )}
          <ListRow
            icon="eye-outline"
            title={t('create.hostStudio.viewPage')}
            onPress={() => router.push({ pathname: '/event/[id]', params: { id } })}
            testID="host-studio-page"
          />
          {sourceUrl && (
            <ListRow
              icon="open-outline"
              title={t('create.hostStudio.listing')}
              subtitle={sourceName}
              onPress={() => void openExternalUrlOrAlert(sourceUrl)}
            />
          )}
        </ListGroup>
      )}
      {!permissions.owner && (
        <ListGroup>
          <ListRow
            destructive
            icon="exit-outline"
            title={t('create.hostStudio.leave')}
            onPress={onLeave}
            testID="host-studio-leave"
          />
        </ListGroup>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  cover: { height: 180 },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  facts: { gap: 8 },
});
