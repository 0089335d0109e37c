/*
 * Shows the creator's own events and broadcasts on two tabs, or the events that credit a profile
 * while the user acts as that profile. List hooks turn the loaded data into props for
 * `FilterListScreen`, and the screen lays its shared frame under them and its waiting and guest
 * states over them. The event menu is held here too, since its postpone sheet opens above the
 * list.
 */
import { useState } from 'react';

import { IconButton } from '@design/buttons/IconButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen } from '@/components/lists/FilterListScreen';
import { ActingAsSwitcher } from '@/components/professional/ActingAsSwitcher';
import { formatListCount } from '@/core/format/counts';
import { isGoLiveAvailable } from '@/domain/live/liveSession';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useCreateManageHydration } from '@/hooks/create/useCreateManageHydration';
import { useManageEventMenu } from '@/hooks/create/useManageEventMenu';
import { useStartGeneralCreate } from '@/hooks/create/useStartGeneralCreate';
import { useMyLiveSessions } from '@/hooks/live/useMyLiveSessions';
import { useCreditedEvents } from '@/hooks/professional/useCreditedEvents';
import { useHydrateActingIdentities } from '@/hooks/professional/useHydrateActingIdentities';
import { useHasSettled } from '@/hooks/reads/useHasSettled';
import { useReleaseRouteTransition } from '@/hooks/shell/useReleaseRouteTransition';
import { CREATOR_STUDIO_ROUTE_KEY } from '@/services/shell/navigation/pushOnce';
import { useActiveIdentity } from '@/stores/auth/useActingIdentityStore';

import { PostponeSheet } from './PostponeSheet';
import { useCreditedEventsList } from './useCreditedEventsList';
import { useManagedEventsList } from './useManagedEventsList';
import { useMyLivesList } from './useMyLivesList';

/**
 * Only undefined drops the brackets. A count of 0 is a known count and gives "Events (0)" for the
 * label "Events".
 */
const withCount = (label: string, count: number | string | undefined) =>
  count === undefined ? label : `${label} (${count})`;

/**
 * `initialTab` only seeds the state, so a later change of the prop doesn't switch the tab of a
 * mounted screen.
 */
export function CreateManageScreen({ initialTab }: { initialTab: 'events' | 'lives' }) {
  const { t } = useAppTranslation();
  const [tab, setTab] = useState(initialTab);
  const ownerId = useSessionOwnerId();
  const { requireAuthAction } = useRequireAuthAction();
  useReleaseRouteTransition(CREATOR_STUDIO_ROUTE_KEY);
  const { isAwaited } = useHydrateActingIdentities();
  const identity = useActiveIdentity();
  // Undefined means that the user acts as themselves. This one value decides between the credited
  // events and the user's own, both in the list and in the tab's count.
  const entityId = identity.kind === 'entity' ? identity.entityId : undefined;

  const credited = useCreditedEvents(entityId ?? null);
  const hydration = useCreateManageHydration();
  const lives = useMyLiveSessions();
  const menu = useManageEventMenu();
  const startCreate = useStartGeneralCreate();
  const onCreate = () => startCreate('create_event');
  // The three list hooks run on every render, whichever tab is open. Their state lives in this
  // screen, so a chosen filter survives a switch to the other tab and back.
  const creditedList = useCreditedEventsList(credited, entityId);
  const eventsList = useManagedEventsList(hydration, { onMore: menu.openMenu, onCreate });
  const livesList = useMyLivesList(lives);

  const { counts, isLoading, hasFailed } = hydration;
  // Loading of the user's own events doesn't count while an entity is active, because the events
  // tab then shows credited events instead.
  const hasSettled = useHasSettled(isLoading && !entityId, isAwaited);
  // Undefined hides the count while it isn't known. After a failed load, a total of 0 proves
  // nothing and is left out, but a total of 3 from events already held still shows as "(3)".
  const ownCount = isLoading || (hasFailed && counts.all === 0) ? undefined : counts.all;
  // Credited events and broadcasts show a plain label until their data is there. The number on the
  // second tab covers just the broadcasts that are live now, not the ended ones.
  const tabs = [
    {
      value: 'events',
      label: withCount(
        t('create.manageExtras.eventsTab'),
        entityId
          ? credited.data && formatListCount(credited.data.events.length, credited.data.isCut)
          : ownCount,
      ),
    },
    {
      value: 'lives',
      label: withCount(
        t('create.manageExtras.livesTab'),
        lives.data?.filter(({ status }) => status === 'live').length,
      ),
    },
  ] as const;
  // False for a signed-in user, and spreading false adds no props. For a guest it is spread last,
  // so its empty filters and sign-in prompt replace those of the list and of `waiting`.
  const guestState = !ownerId && {
    filters: [],
    empty: {
      icon: 'person-circle-outline',
      title: t(
        `create.manageExtras.${tab === 'lives' ? 'manageLivesAuthMessage' : 'manageEventsAuthMessage'}`,
      ),
      actionLabel: t('common.signIn'),
      // The reload is handed over as the action to run behind the sign-in check, so the events are
      // read for the user who signed in.
      onAction: () => void requireAuthAction(hydration.reload, { actionType: 'create_event' }),
    } as const,
  };
  const waiting = !hasSettled && { filters: [], isLoading: true };
  // Spread first, so that a list can override it. The toolbar is left out until the screen has
  // settled, which keeps the tabs from appearing with an identity that may still change.
  const frame = {
    title: t('create.manage.title'),
    actions: <IconButton icon="add" accessibilityLabel={t('create.manage.create')} onPress={onCreate} />,
    toolbar: hasSettled && (
      <>
        <ActingAsSwitcher prompt={t('create.manage.actingAs')} />
        {isGoLiveAvailable() && <ChoiceRail fits look="tabs" choices={tabs} value={tab} onChange={setTab} />}
      </>
    ),
  };

  // Use the same list component for all tabs, so that the tabs above it stay in place and keep the focus.
  const list =
    tab === 'lives' ? (
      <FilterListScreen {...frame} {...livesList} {...waiting} {...guestState} />
    ) : entityId ? (
      <FilterListScreen {...frame} {...creditedList} />
    ) : (
      <FilterListScreen {...frame} {...eventsList} {...waiting} {...guestState} />
    );
  // The sheet is mounted only while an event is being postponed, so each opening starts with fresh
  // state.
  return (
    <>
      {list}
      {menu.postponing && <PostponeSheet event={menu.postponing} onNewStart={menu.onNewStart} />}
    </>
  );
}
