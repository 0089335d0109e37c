/*
 * Shows single sections of the World Cup feed as full-screen lists. The four exported screens
 * differ only in section, title and test id; the private one reads the feed, picks the section's
 * cards and passes them through useHubListProps to FilterListScreen.
 */
import { WORLD_CUP_COPY, WORLD_CUP_SECTION_LIST_EMPTY } from '@i18n/copy/worldCup';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen } from '@/components/lists/FilterListScreen';
import type { WorldCupFeedSection } from '@/domain/worldCup/modeFeed';
import { useOpenEvent } from '@/hooks/events/useOpenEvent';
import { useOpenWorldCupCard } from '@/hooks/worldCup/useOpenWorldCupCard';
import { useWorldCupFeed } from '@/hooks/worldCup/useWorldCupFeed';

import { useHubListProps } from './useHubListProps';
import { WorldCupListCard } from './WorldCupListCard';

/**
 * sectionId picks both the rows and the empty message, so a section needs an entry in each of the
 * two maps.
 */
interface WorldCupSectionListScreenProps {
  sectionId: WorldCupFeedSection;
  title: string;
  testID: string;
}

function WorldCupSectionListScreen({ sectionId, title, testID }: WorldCupSectionListScreenProps) {
  const state = useWorldCupFeed();
  const openCard = useOpenWorldCupCard();
  const openEvent = useOpenEvent('world-cup');
  // The icon stands before the spread, so an icon in the section's own copy would replace it.
  const listProps = useHubListProps(state, state.feed.sections[sectionId], {
    icon: 'football-outline',
    ...WORLD_CUP_SECTION_LIST_EMPTY[sectionId],
  });
  return (
    <FilterListScreen
      title={title}
      keyExtractor={({ id }) => id}
      renderItem={(card) => <WorldCupListCard card={card} onPress={openCard} onPressEvent={openEvent} />}
      {...listProps}
      testID={testID}
    />
  );
}

export function WorldCupLiveScreen() {
  const { t } = useAppTranslation();
  return (
    <WorldCupSectionListScreen
      sectionId="live_supporter_scenes"
      title={t('worldCup.liveScenesTitle')}
      testID="world-cup-live-screen"
    />
  );
}

export function WorldCupHotScreen() {
  // The result is not needed, as this title comes from WORLD_CUP_COPY and not from t. The call
  // still ties the screen to the translation hook, like its siblings.
  useAppTranslation();
  return (
    <WorldCupSectionListScreen
      sectionId="hottest_scenes"
      title={WORLD_CUP_COPY.pipeline.hottestScenesTitle}
      testID="world-cup-hot-screen"
    />
  );
}

export function WorldCupFanZonesScreen() {
  useAppTranslation();
  return (
    <WorldCupSectionListScreen
      sectionId="official_fan_zones"
      title={WORLD_CUP_COPY.pipeline.officialFanZonesTitle}
      testID="world-cup-fan-zones-screen"
    />
  );
}

export function WorldCupFanEventsScreen() {
  const { t } = useAppTranslation();
  return (
    <WorldCupSectionListScreen
      sectionId="fan_events"
      title={t('worldCup.fanEventsTitle')}
      testID="world-cup-fan-events-screen"
    />
  );
}
