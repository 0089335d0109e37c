/*
 * Lists the other ways to create: the step-by-step flow, promoting an event and, outside the World
 * Cup campaign, a venue promotion. The first two rows hand their navigation to the auth check,
 * which decides whether it runs.
 */
import { useRouter } from 'expo-router';

import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { trackCreateStarted } from '@/core/analytics/events';
import { isWorldCupEntryPointsEnabled } from '@/domain/worldCup/tournament/campaign';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { startNewEventCanvas } from '@/hooks/create/startNewEventCanvas';
import { useCampaignSwitches } from '@/hooks/sports/useCampaignSwitches';

export function CreateTabWays() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();
  // Called without using its result, because the campaign check in the JSX is a plain function
  // that doesn't subscribe to anything by being called.
  useCampaignSwitches();

  // Runs only as the guarded action of the first row. It records the start, then leaves it to
  // `startNewEventCanvas` to call the navigation, so the category step isn't pushed directly from
  // here.
  function startSteps() {
    trackCreateStarted('wizard');
    return startNewEventCanvas(() => router.push('/create/category'));
  }

  // The venue row tests the same switch as `CreateTabMatchday`, but negated. With the switch on,
  // the tile there offers the venue promotion; with it off, this row does, so the tab never shows
  // both.
  return (
    <ListGroup>
      <ListRow
        icon="footsteps-outline"
        title={t('create.tab.stepsTitle')}
        subtitle={t('create.tab.stepsCaption')}
        onPress={() =>
          void requireAuthAction(startSteps, {
            actionType: 'create_event',
            message: t('create.actions.create_event.authMessage'),
          })
        }
        testID="create-tab-steps"
      />
      <ListRow
        icon="rocket-outline"
        title={t('create.promotion.title')}
        subtitle={t('create.promotion.subtitle')}
        onPress={() =>
          void requireAuthAction(() => router.push('/create/promote'), { actionType: 'promote_event' })
        }
        testID="create-tab-promote"
      />
      {/* During the tournament, one of the matchday tiles is for venue promotions. */}
      {!isWorldCupEntryPointsEnabled() && (
        <ListRow
          icon="business-outline"
          title={t('create.matchdayTiles.venue_promo.title')}
          subtitle={t('create.tab.venuePromoCaption')}
          onPress={() => router.push('/create/venue-promo-access')}
          testID="create-tab-venue-promo"
        />
      )}
    </ListGroup>
  );
}
