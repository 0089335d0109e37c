import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { ChoiceRail } from '@design/choices/ChoiceRail';
import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatListCount } from '@/core/format/counts';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import { resolveKnownCityTimeZone } from '@/domain/geography/cityTimeZone';
import type { EntityProfileState } from '@/hooks/entities/useEntityProfile';
import { useVenuePulse } from '@/hooks/entities/useVenuePulse';

import { ProfileFrame, shareEntityProfile } from '../profile/ProfileFrame';
import { VenueFriendsTab } from './VenueFriendsTab';
import { VenueLiveTab } from './VenueLiveTab';
import { VenueSceneTab } from './VenueSceneTab';
import { VenueUpcomingTab } from './VenueUpcomingTab';

type VenueTab = 'live' | 'upcoming' | 'scene' | 'friends';

interface VenuePageProps {
  entity: PublicEntity;
  profile: EntityProfileState;
}

export function VenuePage({ entity, profile }: VenuePageProps) {
  const { t } = useAppTranslation();
  const [tab, setTab] = useState<VenueTab>('live');
  const { venueLocation: location, venueStatus, upcomingEvents, paging } = profile;
  const watchPlaceId = location?.watchPlaceId ?? null;
  const timeZone = resolveKnownCityTimeZone(location?.cityKey);
  const isFindingPlace = venueStatus === 'loading';
  const pulse = useVenuePulse({
    watchPlaceId,
    cityKey: location?.cityKey ?? null,
    isInView: useIsFocused(),
    upcomingEvents,
  });

  const { length: upcomingCount } = upcomingEvents;
  const tabs = [
    {
      value: 'live' as const,
      label: t('venueProfile.tabs.live'),
      icon: pulse.live.isLiveNow ? ('radio-button-on' as const) : undefined,
    },
    {
      value: 'upcoming' as const,
      label:
        t('venueProfile.tabs.upcoming') +
        (upcomingCount > 0 ? ` (${formatListCount(upcomingCount, paging.upcoming.hasMore)})` : ''),
    },
    { value: 'scene' as const, label: t('venueProfile.tabs.scene') },
    { value: 'friends' as const, label: t('venueProfile.tabs.friends') },
  ];

  return (
    <ProfileFrame entity={entity} kind="venue" profile={profile}>
      <ChoiceRail
        look="tabs"
        bleeds
        choices={tabs}
        value={tab}
        onChange={setTab}
        label={t('entityProfile.tabs.label')}
        testID="venue-profile-tabs"
      />
      {tab === 'live' && (
        <VenueLiveTab
          pulse={pulse}
          location={location}
          upcomingEvents={upcomingEvents}
          venueName={entity.name}
          isLoading={profile.isLoadingEvents || isFindingPlace}
          hasFailed={profile.eventsFailed || venueStatus === 'failed'}
          onSeeUpcoming={() => setTab('upcoming')}
        />
      )}
      {tab === 'upcoming' && !profile.eventsFailed && (
        <VenueUpcomingTab
          events={upcomingEvents}
          venueName={entity.name}
          timeZone={timeZone}
          isLoading={profile.isLoadingEvents}
          paging={paging.upcoming}
        />
      )}
      {tab === 'scene' && <VenueSceneTab entity={entity} profile={profile} watchPlaceId={watchPlaceId} />}
      {tab === 'friends' && isFindingPlace && <SkeletonBlock style={styles.waiting} />}
      {tab === 'friends' && !isFindingPlace && venueStatus !== 'failed' && (
        <VenueFriendsTab
          social={pulse.social}
          openToPlans={pulse.openToPlans}
          timeZone={timeZone}
          onShareVenue={() => shareEntityProfile(entity)}
        />
      )}
    </ProfileFrame>
  );
}

const styles = StyleSheet.create({ waiting: { height: 96, borderRadius: 16 } });
