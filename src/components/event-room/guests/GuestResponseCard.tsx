import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { Closed } from '@design/layout/Closed';
import { Card } from '@design/surfaces/Card';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  draftGuestResponse,
  guestPartySize,
  holdsPlace,
  ownResponseLabel,
  validateGuestResponse,
} from '@/domain/event-room/guestHub';
import { joinLine } from '@/domain/events/labels/displayText';
import { askBeforeLosingPlace } from '@/hooks/events/askBeforeLosingPlace';
import { useEdits } from '@/hooks/forms/useEdits';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { submitGuestResponse } from '@/stores/event-room/guestResponses';

import { FactLine } from '../FactLine';
import { GuestResponseFields } from './GuestResponseFields';
import type { GuestHubSectionProps } from './sectionProps';

export function GuestResponseCard({ eventId, hub, writer }: GuestHubSectionProps) {
  const { t } = useAppTranslation();
  const [isChanging, setChanging] = useState(false);
  const { myRsvp, takesAnswers } = hub;

  return (
    <Card style={styles.card} testID="guest-response">
      <OvEyebrow>{t('guestHub.yourResponse')}</OvEyebrow>
      {isChanging ? (
        <GuestResponseForm eventId={eventId} hub={hub} writer={writer} onClose={() => setChanging(false)} />
      ) : (
        <>
          <Text role="heading" variant="sectionHeading">
            {t(ownResponseLabel(myRsvp))}
          </Text>
          {myRsvp && myRsvp.plusOnes > 0 && (
            <FactLine
              icon="people-outline"
              text={joinLine(
                t('guestHub.partySize', { size: guestPartySize(myRsvp.plusOnes) }),
                myRsvp.guestNames.join(', '),
              )}
            />
          )}
          {takesAnswers && (
            <OvActionButton
              tone={myRsvp ? 'secondary' : 'accent'}
              label={t(myRsvp ? 'guestHub.change' : 'guestHub.respond')}
              onPress={() => setChanging(true)}
            />
          )}
        </>
      )}
    </Card>
  );
}

function GuestResponseForm({
  eventId,
  hub: { myRsvp, isFull, plusOnesAllowed },
  writer,
  onClose,
}: GuestHubSectionProps & { onClose: () => void }) {
  const { t } = useAppTranslation();
  const { form, edited, hasChanges, change } = useEdits(draftGuestResponse(myRsvp));
  useLeaveGuard(hasChanges);

  function save() {
    const isPartyFit = validateGuestResponse(form.status, form.plusOnes, plusOnesAllowed);
    const edits = isPartyFit ? edited : { ...edited, plusOnes: 0 };
    const hasPlace = myRsvp !== null && (holdsPlace(myRsvp) || myRsvp.status === 'waitlist');
    const losesPlace = isFull && hasPlace && form.status !== 'going';
    askBeforeLosingPlace(
      losesPlace,
      () => void writer.runWrite(() => submitGuestResponse(eventId, edits), { onSaved: onClose }),
    );
  }

  return (
    <Closed when={writer.isSaving}>
      <GuestResponseFields
        isOnWaitlist={myRsvp?.status === 'waitlist'}
        draft={form}
        plusOnesAllowed={plusOnesAllowed}
        onChange={change}
      />
      <OvActionButton label={t('guestHub.save')} busy={writer.isSaving} onPress={save} />
      <GhostButton label={t('common.cancel')} onPress={onClose} />
    </Closed>
  );
}

const styles = StyleSheet.create({ card: { gap: 12 } });
