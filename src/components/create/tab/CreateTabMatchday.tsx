/*
 * Shows the World Cup tiles of the create tab, or nothing while the campaign's entry points are
 * switched off. A press passes through the auth check first; the action handed to it then records
 * the start and opens the tile's route.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import type { IconName } from '@design/media/Icon';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { trackCreateStarted } from '@/core/analytics/events';
import type { PlainHref } from '@/domain/shell/routeHref';
import { isWorldCupEntryPointsEnabled } from '@/domain/worldCup/tournament/campaign';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useCampaignSwitches } from '@/hooks/sports/useCampaignSwitches';

import { ShareAction } from './ShareAction';

/**
 * `as const` keeps each id and route as a literal type, while `satisfies` checks the icons and
 * routes without widening them. The id also builds other names: `fan_zone` gives the key
 * `create.matchdayTiles.fan_zone.title` and the tracked name `world_cup_fan_zone`.
 */
const TILES = [
  { id: 'watch_party', icon: 'football-outline', route: '/create/world-cup/watch-party' },
  { id: 'fan_meetup', icon: 'people-outline', route: '/create/world-cup/fan-meetup' },
  { id: 'fan_zone', icon: 'flag-outline', route: '/create/world-cup/fan-zone' },
  { id: 'supporter_gathering', icon: 'megaphone-outline', route: '/create/world-cup/supporter-gathering' },
  { id: 'post_update', icon: 'chatbubble-ellipses-outline', route: '/create/world-cup/post-update' },
  { id: 'venue_promo', icon: 'business-outline', route: '/create/world-cup/venue-promo' },
] as const satisfies readonly { id: string; icon: IconName; route: PlainHref }[];

export function CreateTabMatchday() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();
  // The result isn't used: the hook is called for its effect on this component, since the check
  // below is a plain function and no hook. It has to stay above the early return, so that the
  // hooks run in the same order when the switch changes.
  useCampaignSwitches();
  if (!isWorldCupEntryPointsEnabled()) return null;

  return (
    <>
      <SectionHeader title={t('create.matchdayTiles.title')} />
      <View style={styles.tiles}>
        {TILES.map(({ id, icon, route }) => (
          <ShareAction
            key={id}
            icon={icon}
            label={t(`create.matchdayTiles.${id}.title`)}
            caption={t(`create.matchdayTiles.${id}.caption`)}
            onPress={() =>
              void requireAuthAction(
                () => {
                  // Tracked inside the guarded action, so a press that doesn't get past the auth
                  // check isn't counted as a start.
                  trackCreateStarted(`world_cup_${id}`);
                  router.push(route);
                },
                { actionType: 'create_event' },
              )
            }
            testID={`create-matchday-${id}`}
          />
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({ tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 } });
