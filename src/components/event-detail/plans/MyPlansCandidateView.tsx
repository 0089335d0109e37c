/*
 * Shows a person's plans as a list grouped by PLAN_GROUPS, with placeholders while they load or
 * when they can't be shown. The phase in `state` is settled first: loading and failure return
 * early, so the code after them can rely on `state.items`. With a travel context, a two-way switch
 * narrows the items to the trip before they are grouped. The view loads nothing and navigates
 * nowhere itself. It reports each action through its callbacks, and hands the row actions on to
 * MyPlanRow unchanged.
 */
import { useState } from 'react';
import { SectionList, StyleSheet } from 'react-native';

import { ChoiceRail } from '@design/choices/ChoiceRail';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PLAN_GROUPS } from '@/domain/event-detail/plans/myPlans';
import { filterMyPlansForTravel, type TravelPlansContext } from '@/domain/event-detail/plans/travelPlans';
import type { MyPlansState } from '@/hooks/event-detail/useMyPlans';

import { MyPlanRow, type PlanActions } from './MyPlanRow';

interface MyPlansCandidateViewProps extends PlanActions {
  state: MyPlansState;
  /**
   * Null means there is no trip to filter by. Then the switch is hidden and the list shows every
   * plan, even if the trip choice is selected.
   */
  travelContext: TravelPlansContext | null;
  startInTravelContext: boolean;
  onDiscoverEvents: () => void;
  onExploreGlobe: () => void;
  /**
   * Also decides the wording of the failure card. With it, the card says that the plans are
   * unreachable and offers a retry. Without it, the card shows the signed-out text and has no
   * button.
   */
  onRetry?: () => void;
}

export function MyPlansCandidateView({
  state,
  travelContext,
  startInTravelContext,
  onDiscoverEvents,
  onExploreGlobe,
  onRetry,
  ...actions
}: MyPlansCandidateViewProps) {
  const { t } = useAppTranslation();
  // The prop counts only on the first render. If it changes later, the choice already made in the
  // switch stays.
  const [shown, setShown] = useState<'all' | 'trip'>(startInTravelContext ? 'trip' : 'all');

  if (state.phase === 'loading') return <LoadingState variant="skeleton" />;
  if (state.phase !== 'ready') {
    return (
      <EmptyState
        variant="card"
        icon="cloud-offline-outline"
        title={t('myPlansV31.errorTitle')}
        body={t(onRetry ? 'eventDetail.unreachable' : 'myPlansV31.signedOut')}
        actionLabel={onRetry && t('common.retry')}
        onAction={onRetry}
        style={[styles.heading, styles.failure]}
      />
    );
  }

  // The choice and the context must both be there. If the context goes away while 'trip' is
  // chosen, this falls back to all plans, and `shown` keeps its value, so the filter returns
  // together with the context.
  const trip = shown === 'trip' ? travelContext : null;
  const items = trip ? filterMyPlansForTravel(state.items, trip) : state.items;
  // PLAN_GROUPS sets the order of the sections, and an item whose group is not in it is not shown.
  // Groups without items are removed below. With 3, 0 and 2 items in three groups, two sections
  // remain. With none in any group, the section list is empty, which is what makes SectionList
  // show its empty state.
  const sections = PLAN_GROUPS.map((key) => ({ key, data: items.filter(({ group }) => group === key) }));

  return (
    <SectionList
      sections={sections.filter(({ data }) => data.length > 0)}
      keyExtractor={({ event }) => event.id}
      renderItem={({ item }) => <MyPlanRow item={item} {...actions} />}
      renderSectionHeader={({ section }) => (
        <Text role="heading" variant="sectionHeading" style={styles.heading}>
          {t(`myPlansV31.groups.${section.key}`)}
        </Text>
      )}
      stickySectionHeadersEnabled={false}
      contentContainerStyle={styles.list}
      ListHeaderComponent={
        <>
          {state.isOutdated && <InlineError message={t('myPlansV31.errorTitle')} onRetry={onRetry} />}
          {travelContext && (
            <ChoiceRail
              look="segments"
              choices={[
                { value: 'all', label: t('myPlansV31.all') },
                { value: 'trip', label: travelContext.city },
              ]}
              value={shown}
              onChange={setShown}
            />
          )}
        </>
      }
      ListEmptyComponent={
        <EmptyState
          variant="card"
          icon="calendar-outline"
          title={trip ? t('myPlansV31.emptyTrip', { city: trip.city }) : t('myPlansV31.emptyTitle')}
          body={t('myPlansV31.emptyBody')}
          actionLabel={t('myPlansV31.discover')}
          onAction={onDiscoverEvents}
          secondaryActionLabel={t('myPlansV31.globe')}
          onSecondaryAction={onExploreGlobe}
          style={styles.heading}
        />
      }
    />
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: Spacing.screenPadding, paddingBottom: 40 },
  failure: { marginHorizontal: Spacing.screenPadding },
  heading: { marginVertical: 12 },
});
