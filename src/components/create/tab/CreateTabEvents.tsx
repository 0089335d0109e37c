/*
 * Previews the events held in the create-events store, split into buckets that the member switches
 * between on a rail. The hydration hook reports loading and failure and offers a reload, while the
 * cards themselves are read from the store, so events already held stay listed below the error
 * when a load fails. Pressing a card opens that event's studio page or the studio's list, and the
 * last button leads to the full list.
 */
import { useMemo, useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { sumBy } from '@/core/values/lists';
import {
  bucketCreateTabEvents,
  CREATE_TAB_EVENT_BUCKETS,
  CREATE_TAB_EVENT_PREVIEW_LIMIT,
  type CreateTabEventBucket,
  resolveInitialCreateTabEventBucket,
} from '@/domain/create/createTabEvents';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { useCreateManageHydration } from '@/hooks/create/useCreateManageHydration';
import { useOpenHostStudio } from '@/hooks/create/useOpenHostStudio';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';

import { CreateTabEventCard } from './CreateTabEventCard';

export function CreateTabEvents({ onOpenStudio }: { onOpenStudio: () => void }) {
  const { t } = useAppTranslation();
  const hydration = useCreateManageHydration();
  const openHostStudio = useOpenHostStudio();
  const events = useCreateEventsStore((store) => store.events);
  const buckets = useMemo(() => bucketCreateTabEvents(events), [events]);
  // Stays undefined until the member picks a bucket. Up to then the initial bucket is worked out
  // again on each render, so it can follow events that arrive late; after a pick the choice
  // stands, even if that bucket becomes empty.
  const [chosen, setChosen] = useState<CreateTabEventBucket>();
  const bucket = chosen ?? resolveInitialCreateTabEventBucket(buckets);
  const listed = buckets[bucket];
  // Total over all buckets, not just the listed one. The button below appears when this exceeds
  // the number of cards shown: with 2 events listed, 1 in another bucket and a limit of at least
  // 2, 3 > 2 shows it.
  const count = sumBy(CREATE_TAB_EVENT_BUCKETS, (name) => buckets[name].length);

  // An event that exists only on this device has no studio page, so open the studio's list.
  const openEvent = ({ backendEventId }: ManagedEvent) =>
    backendEventId ? openHostStudio(backendEventId) : onOpenStudio();

  // Must stay below the hooks, which have to run in the same order on each render. Further down,
  // the empty state is held back after a failed load, because an empty list then doesn't prove
  // that there are no events.
  if (hydration.isLoading) return <LoadingState variant="skeleton" bleeds />;
  return (
    <>
      <InlineError
        message={
          hydration.hasFailed ? t(`create.tab.${events.length > 0 ? 'outdated' : 'loadFailed'}`) : null
        }
        onRetry={() => void hydration.reload()}
      />
      <ChoiceRail
        label={t('create.tab.eventsTitle')}
        bleeds
        choices={CREATE_TAB_EVENT_BUCKETS.map((value) => ({
          value,
          label: t(`create.tab.${value}.label`),
          count: buckets[value].length,
          testID: `create-tab-${value}`,
        }))}
        value={bucket}
        onChange={setChosen}
      />
      {listed.slice(0, CREATE_TAB_EVENT_PREVIEW_LIMIT).map((event) => (
        <CreateTabEventCard key={event.id} event={event} onPress={openEvent} />
      ))}
      {count > Math.min(listed.length, CREATE_TAB_EVENT_PREVIEW_LIMIT) && (
        <OvActionButton tone="secondary" label={t('create.tab.seeAll', { count })} onPress={onOpenStudio} />
      )}
      {listed.length === 0 && !hydration.hasFailed && (
        <EmptyState
          variant="card"
          icon="calendar-outline"
          title={t(`create.tab.${bucket}.emptyTitle`)}
          body={t(`create.tab.${bucket}.emptyBody`)}
        />
      )}
    </>
  );
}
