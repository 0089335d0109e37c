import { useState } from 'react';

import { TRAVEL_MODE_COPY } from '@i18n/copy/travelMode';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { shortCityLabel } from '@/domain/geography/geographyLabels';
import type { PulseRsvpActivityItem } from '@/domain/pulse/activity/activityTypes';
import { resolvePulseHighlightStripTitle } from '@/domain/pulse/clips/contentLabels';
import { YOUR_PEOPLE_PREVIEW_LIMIT } from '@/domain/pulse/selection/productSections';
import { chooseFromMany } from '@/domain/social/authorShares';
import type { PulseTab } from '@/hooks/pulse/screen/usePulseTab';
import type { PulseTabActions } from '@/hooks/pulse/screen/usePulseTabActions';

import { PulseFollowingFeed } from '../strips/PulseFollowingFeed';
import { PulseLiveAroundStrip } from '../strips/PulseLiveAroundStrip';
import { PulseRsvpActivity } from '../strips/PulseRsvpActivity';
import { PulseStoriesRail } from '../strips/PulseStoriesRail';
import { PulseStripSection } from '../strips/PulseStripSection';

export function PulseSections({
  tab: { feed, content },
  actions,
}: {
  tab: PulseTab;
  actions: PulseTabActions;
}) {
  const { t } = useAppTranslation();
  const { selectedTab, nowMs, anchor } = feed;
  const { strips, viewModel, liveClips, followingUpdates } = content;
  const [showsAllUpdates, setShowsAllUpdates] = useState(false);
  const updates = showsAllUpdates ? followingUpdates : followingUpdates.slice(0, YOUR_PEOPLE_PREVIEW_LIMIT);
  const city = shortCityLabel(anchor.cityLabel);
  const isNearby = selectedTab === 'nearby';
  const actionLabel = t('common.seeAll');
  const strip = { nowMs, onCardPress: actions.openEvent };

  const preview = (activities: readonly PulseRsvpActivityItem[]) => ({
    activities: chooseFromMany(activities, ({ actorUserId }) => actorUserId, YOUR_PEOPLE_PREVIEW_LIMIT),
    actionLabel,
    onActivityPress: actions.openActivity,
    onSeeAllPress: () => actions.openList('activity'),
  });

  return (
    <>
      <PulseStripSection
        title={resolvePulseHighlightStripTitle(viewModel.liveStripTitle, liveClips)}
        isEmpty={liveClips.length === 0}
        actionLabel={actionLabel}
        onActionPress={() => actions.openList('live')}
      >
        <PulseStoriesRail clips={liveClips} onClipPress={actions.openClip} />
      </PulseStripSection>
      <PulseStripSection
        title={t('pulse.sections.yourPeople')}
        isEmpty={followingUpdates.length === 0}
        actionLabel={actionLabel}
        onActionPress={updates.length < followingUpdates.length ? () => setShowsAllUpdates(true) : undefined}
      >
        <PulseFollowingFeed updates={updates} onPressUpdate={actions.openUpdate} />
      </PulseStripSection>
      <PulseLiveAroundStrip {...strip} title={t('pulse.sections.happeningNow')} cards={strips.now} />
      <PulseLiveAroundStrip
        {...strip}
        title={t('pulse.sections.startingSoon')}
        cards={strips.startingSoon}
        testID="pulse-starting-soon"
      />
      <PulseLiveAroundStrip
        {...strip}
        title={t('pulse.sections.laterTonight')}
        cards={strips.laterTonight}
        testID="pulse-later"
      />
      <PulseRsvpActivity {...preview(content.yourPeople)} title={t('pulse.sections.yourPeople')} />
      <PulseLiveAroundStrip
        {...strip}
        title={t('home.upcomingInCitySection', { city })}
        cards={strips.upcoming}
        testID="pulse-upcoming"
      />
      <PulseLiveAroundStrip
        {...strip}
        title={t('pulse.sections.risingInCity', { city })}
        cards={strips.heatingUp}
        actionLabel={actionLabel}
        onActionPress={isNearby ? () => feed.setSelectedTab('trending') : undefined}
        testID="pulse-rising"
      />
      <PulseRsvpActivity
        {...preview(content.rsvpActivities)}
        title={viewModel.rsvpSectionTitle}
        testID="pulse-rsvp-activity"
      />
      <PulseRsvpActivity
        {...preview(content.outsideActivities)}
        title={TRAVEL_MODE_COPY.pulse.rsvpOutsideSectionLabel(city)}
        testID="pulse-outside-activity"
      />
    </>
  );
}
