import { Redirect, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { Screen } from '@design/layout/Screen';
import type { IconName } from '@design/media/Icon';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { alertFailure } from '@/core/backend/alertFailure';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { findManagedEventForEditor } from '@/domain/create/editableEvents';
import { listManageActions, type ManageAction } from '@/domain/create/manageActions';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { resolveManagedStatusNow } from '@/domain/create/managedStatus';
import { nameOwnEvent } from '@/domain/create/untitledEvent';
import { EVENT_VISIBILITIES } from '@/domain/events/access/eventVisibility';
import { isWithdrawn } from '@/domain/pulse/liveStatus';
import { useManageEventMenu } from '@/hooks/create/useManageEventMenu';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useReloadOnReturn } from '@/hooks/reads/useReloadOnReturn';
import { useInSight } from '@/hooks/shell/useInSight';
import type { AlertButton } from '@/platform/feedback/alertQueue';
import { isRefusedForGuests } from '@/services/create/eventRow';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { changeEventVisibility } from '@/stores/create/eventMutations';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';

import { EventCover } from '../EventCover';
import { PostponeSheet } from '../manage/PostponeSheet';
import { StatusBadge } from '../manage/StatusBadge';
import { EntityLinkPicker } from '../success/EntityLinkPicker';

const ICONS: Partial<Record<ManageAction, IconName>> = {
  edit: 'create-outline',
  reopen: 'refresh-outline',
  markFull: 'people-outline',
  markSoldOut: 'ticket-outline',
  postpone: 'calendar-outline',
  verify: 'shield-checkmark-outline',
  promote: 'megaphone-outline',
  duplicate: 'copy-outline',
  hide: 'eye-off-outline',
  cancel: 'close-circle-outline',
  delete: 'trash-outline',
};
const REMOVALS: ManageAction[] = ['hide', 'delete'];
const DESTRUCTIVE: ManageAction[] = [...REMOVALS, 'cancel'];

export function CreateSettingsScreen({ eventId }: { eventId: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const event = useCreateEventsStore((store) => findManagedEventForEditor(store.events, eventId));
  const { hydrated, error, isRefreshing, lastRefreshedAt, hydrate, syncFromServer, syncInBackground } =
    useCreateEventsStore();
  const isInSight = useInSight();
  const onBack = () => goBackOrHome(router);
  const onRemoved = () => isInSight() && router.dismissTo('/create/manage');
  useEffect(() => void hydrate(), [hydrate]);
  useReloadOnReturn(syncInBackground, subscribeToMinuteTicks);

  if (event) return <Settings key={event.id} event={event} onBack={onBack} onRemoved={onRemoved} />;
  if (hydrated && !error && (lastRefreshedAt !== null || !isRefreshing)) {
    return (
      <RouteNotFoundState
        title={t('errors.eventNotFoundTitle')}
        message={t('errors.eventUnavailableMessage')}
        onBack={onBack}
      />
    );
  }
  return (
    <Screen title={t('createSettings.title')} onBack={onBack}>
      {error ? (
        <EmptyState
          variant="card"
          icon="cloud-offline-outline"
          title={t('create.hostStudio.failedTitle')}
          body={t('create.hostStudio.failedBody')}
          actionLabel={t('common.retry')}
          onAction={() => void syncFromServer()}
        />
      ) : (
        <LoadingState variant="skeleton" bleeds />
      )}
    </Screen>
  );
}

interface SettingsProps {
  event: ManagedEvent;
  onBack: () => void;
  onRemoved: () => void;
}

function Settings({ event, onBack, onRemoved }: SettingsProps) {
  const { t } = useAppTranslation();
  const menu = useManageEventMenu();
  // Redirect only if the event was already removed when this screen opened. A removal that starts here may
  // still be refused, so the screen stays until the removal is stored.
  const [wasWithdrawn] = useState(isWithdrawn(event));
  const { attempt, running } = useSingleAttempt<'visibility'>();
  const { backendEventId, isUserOwned, visibility } = event;
  const status = resolveManagedStatusNow(event);
  const actions = listManageActions({ ...event, status }).filter((action) => action !== 'settings');

  const changeVisibility = (value: ManagedEvent['visibility']) =>
    attempt('visibility', async () => {
      const result = await changeEventVisibility(event, value);
      if (result.ok) return;
      const buttons: AlertButton[] = [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('create.manage.actions.duplicate'), onPress: () => menu.perform('duplicate', event) },
      ];
      alertFailure(
        t('create.manageExtras.syncFailedTitle'),
        result.error,
        isRefusedForGuests(result.error) ? buttons : undefined,
      );
    });

  function perform(action: ManageAction) {
    menu.perform(action, event, REMOVALS.includes(action) ? onRemoved : undefined);
  }

  if (wasWithdrawn) return <Redirect href="/create/manage" />;
  return (
    <Screen title={t('createSettings.title')} onBack={onBack} testID="create-settings">
      <EventCover
        eventId={event.id}
        imageUrl={event.imageUrl || event.venueImageUrl}
        displaySize="card"
        style={styles.cover}
      />
      <ListGroup>
        <ListRow
          title={nameOwnEvent(event.title, t)}
          subtitle={event.venueName || event.city}
          trailing={<StatusBadge status={status} />}
        />
      </ListGroup>
      {isUserOwned && (
        <ListGroup title={t('create.canvas.visibility')}>
          {EVENT_VISIBILITIES.map((value) => (
            <ListRow
              key={value}
              role="radio"
              title={t(`createSettings.${value}`)}
              subtitle={t(`createSettings.visibilityOptions.${value}`)}
              selected={value === visibility}
              disabled={running !== null}
              onPress={() => void (value === visibility || changeVisibility(value))}
              testID={`setting-radio-${value}`}
            />
          ))}
        </ListGroup>
      )}
      {actions.length > 0 && (
        <ListGroup title={t('createSettings.actions')}>
          {actions.map((action) => (
            <ListRow
              key={action}
              icon={ICONS[action]}
              title={t(`create.manage.actions.${action}`)}
              destructive={DESTRUCTIVE.includes(action)}
              onPress={() => perform(action)}
              testID={`create-settings-${action}`}
            />
          ))}
        </ListGroup>
      )}
      {/* This section loads late. It comes last, so that it doesn't move a button away from the member's
          finger. */}
      {isUserOwned && backendEventId ? <EntityLinkPicker eventId={backendEventId} /> : null}
      {menu.postponing && <PostponeSheet event={menu.postponing} onNewStart={menu.onNewStart} />}
    </Screen>
  );
}

const styles = StyleSheet.create({ cover: { height: 140 } });
