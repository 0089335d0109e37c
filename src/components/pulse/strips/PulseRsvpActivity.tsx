import type { PulseRsvpActivityItem } from '@/domain/pulse/activity/activityTypes';

import { PulseRsvpActivityCard } from './PulseRsvpActivityCard';
import { PulseStripSection, type PulseStripSectionProps } from './PulseStripSection';

interface PulseRsvpActivityProps extends Omit<PulseStripSectionProps, 'onActionPress'> {
  activities: readonly PulseRsvpActivityItem[];
  onActivityPress: (activity: PulseRsvpActivityItem) => void;
  onSeeAllPress?: () => void;
}

export function PulseRsvpActivity({
  activities,
  onActivityPress,
  onSeeAllPress,
  testID = 'pulse-following-activity',
  ...section
}: PulseRsvpActivityProps) {
  return (
    <PulseStripSection
      {...section}
      isEmpty={activities.length === 0}
      onActionPress={onSeeAllPress}
      testID={testID}
    >
      {activities.map((activity) => (
        <PulseRsvpActivityCard key={activity.id} activity={activity} onPress={onActivityPress} />
      ))}
    </PulseStripSection>
  );
}
