import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { TextField } from '@design/forms/TextField';
import { Closed } from '@design/layout/Closed';
import { InlineError } from '@design/states/InlineError';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { currentTime } from '@/core/time/clock';
import { parseInstant, toIso } from '@/core/time/instants';
import {
  EVENT_ROOM_PLAN_TYPES,
  type EventRoomPlanType,
  isPlanGroupSize,
  PLAN_GROUP_SIZE,
  PLAN_TEXT_LIMITS,
  PLAN_TYPE_LABEL_KEYS,
  PLAN_VISIBILITIES,
  type PlanDetails,
  type PlanVisibility,
} from '@/domain/event-room/roomPlan';
import { joinLine } from '@/domain/events/labels/displayText';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';

import { EventPlanMeetingTimeField } from './EventPlanMeetingTimeField';

export type PlanDraftDefaults = {
  initialDraftKind?: EventRoomPlanType | null;
  requireMeetupDetails?: boolean;
  defaultTitlePrefix?: string;
  defaultMeetingAt?: string;
  timeZone?: string;
};

type PlanComposerProps = PlanDraftDefaults & {
  /** Returns the error to show, or null. */
  onPost: (planType: EventRoomPlanType, details: PlanDetails) => Promise<string | null>;
  onCancel: () => void;
};

export function PlanComposer({
  initialDraftKind,
  requireMeetupDetails,
  defaultTitlePrefix,
  defaultMeetingAt,
  timeZone,
  onPost,
  onCancel,
}: PlanComposerProps) {
  const { t } = useAppTranslation();
  const [kind, setKind] = useState(initialDraftKind ?? 'group_meetup');
  const [typedTitle, setTypedTitle] = useState<string>();
  const [body, setBody] = useState('');
  const [meetingLabel, setMeetingLabel] = useState('');
  const [openedAt] = useState(currentTime);
  const startsAt = parseInstant(defaultMeetingAt);
  const suggestedAt = startsAt !== null && startsAt > openedAt ? startsAt : null;
  const [meetingAt, setMeetingAt] = useState(suggestedAt);
  const [groupSize, setGroupSize] = useState('');
  const [visibility, setVisibility] = useState<PlanVisibility>('event');
  const [wasSubmitted, setWasSubmitted] = useState(false);
  const [isPosting, setIsPosting] = useState(false);
  const [failure, setFailure] = useState<string | null>(null);

  const kindLabel = t(PLAN_TYPE_LABEL_KEYS[kind]);
  const title = typedTitle ?? (defaultTitlePrefix ? joinLine(kindLabel, defaultTitlePrefix.trim()) : '');
  const maxGroupSize = groupSize.trim() ? Number(groupSize) : null;
  const lacksPlace = requireMeetupDetails && !meetingLabel.trim();
  const hasBadSize = maxGroupSize !== null && !isPlanGroupSize(maxGroupSize);

  const hasChosen =
    kind !== (initialDraftKind ?? 'group_meetup') || visibility !== 'event' || meetingAt !== suggestedAt;
  useLeaveGuard(hasChosen || [typedTitle, body, meetingLabel, groupSize].some((text) => text?.trim()));

  async function post() {
    setWasSubmitted(true);
    if (lacksPlace || hasBadSize || isPosting) return;
    setIsPosting(true);
    const at = meetingAt === null ? null : toIso(meetingAt);
    setFailure(await onPost(kind, { title, body, meetingLabel, meetingAt: at, maxGroupSize, visibility }));
    setIsPosting(false);
  }

  return (
    <Card style={styles.card} testID="event-room-plan-composer">
      <Closed when={isPosting}>
        <Text role="heading" variant="action">
          {t('eventRoom.plans.kind')}
        </Text>
        <ChipGroup
          compact
          label={t('eventRoom.plans.kind')}
          choices={EVENT_ROOM_PLAN_TYPES.map((value) => ({ value, label: t(PLAN_TYPE_LABEL_KEYS[value]) }))}
          value={kind}
          onChange={setKind}
        />
        <TextField
          label={t('eventRoom.plans.title')}
          placeholder={kindLabel}
          maxLength={PLAN_TEXT_LIMITS.title}
          value={title}
          onChangeText={setTypedTitle}
        />
        <TextField
          label={t('eventRoom.plans.meetingPoint')}
          hint={t('eventRoom.plans.meetingPointHint')}
          error={wasSubmitted && lacksPlace ? t('eventRoom.plans.meetingPointRequired') : null}
          maxLength={PLAN_TEXT_LIMITS.meetingLabel}
          value={meetingLabel}
          onChangeText={setMeetingLabel}
        />
        <EventPlanMeetingTimeField
          earliest={openedAt}
          value={meetingAt}
          timeZone={timeZone}
          onChange={setMeetingAt}
        />
        <TextField
          label={t('eventRoom.plans.details')}
          multiline
          maxLength={PLAN_TEXT_LIMITS.body}
          value={body}
          onChangeText={setBody}
        />
        <TextField
          label={t('eventRoom.plans.groupSize')}
          error={wasSubmitted && hasBadSize ? t('eventRoom.plans.groupSizeInvalid', PLAN_GROUP_SIZE) : null}
          inputMode="numeric"
          maxLength={2}
          value={groupSize}
          onChangeText={setGroupSize}
        />
        <Text variant="label" color="v3TextSecondary">
          {t('eventRoom.plans.audienceLabel')}
        </Text>
        <ChoiceRail
          look="segments"
          role="radio"
          label={t('eventRoom.plans.audienceLabel')}
          choices={PLAN_VISIBILITIES.map((value) => ({
            value,
            label: t(`eventRoom.plans.audience.${value}`),
          }))}
          value={visibility}
          onChange={setVisibility}
        />
        <InlineError
          message={failure ?? (wasSubmitted && lacksPlace ? t('eventRoom.plans.meetingPointRequired') : null)}
        />
        <OvActionButton label={t('eventRoom.plans.post')} busy={isPosting} onPress={() => void post()} />
        <GhostButton label={t('common.cancel')} onPress={onCancel} />
      </Closed>
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 14 } });
