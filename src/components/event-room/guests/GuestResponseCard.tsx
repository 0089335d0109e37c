import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { Card } from '@design/surfaces/Card';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  type GuestResponse,
  type GuestResponseDraft,
  guestPartySize,
  guestResponseLabel,
  validateGuestResponse,
} from '@/domain/event-room/guestHub';
import { joinLine } from '@/domain/events/labels/displayText';
import { submitGuestResponse } from '@/stores/event-room/guestResponses';

import { FactLine } from '../FactLine';
import { GuestResponseFields } from './GuestResponseFields';
import type { GuestHubSectionProps } from './sectionProps';

function toDraft(response: GuestResponse | null): GuestResponseDraft {
  if (!response) return { status: 'going', plusOnes: 0, visibility: 'event_only', guestNames: [] };
  return { ...response, status: response.status === 'waitlist' ? 'going' : response.status };
}

export function GuestResponseCard({
  eventId,
  hub: { myRsvp, takesAnswers, plusOnesAllowed },
  writer,
}: GuestHubSectionProps) {
  const { t } = useAppTranslation();
  const [draft, setDraft] = useState<GuestResponseDraft | null>(null);

  function save({ status, visibility, ...party }: GuestResponseDraft) {
    const plusOnes = validateGuestResponse(status, party.plusOnes, plusOnesAllowed) ? party.plusOnes : 0;
    const guestNames = party.guestNames.slice(0, plusOnes);
    void writer.runWrite(
      () => submitGuestResponse(eventId, { status, visibility, plusOnes, guestNames }),
      () => setDraft(null),
    );
  }

  return (
    <Card style={styles.card} testID="guest-response">
      <OvEyebrow>{t('guestHub.yourResponse')}</OvEyebrow>
      {draft ? (
        <>
          <GuestResponseFields
            isOnWaitlist={myRsvp?.status === 'waitlist'}
            draft={draft}
            plusOnesAllowed={plusOnesAllowed}
            onChange={setDraft}
          />
          <OvActionButton label={t('guestHub.save')} busy={writer.isSaving} onPress={() => save(draft)} />
          <GhostButton label={t('common.cancel')} onPress={() => setDraft(null)} />
        </>
      ) : (
        <>
          <Text role="heading" variant="sectionHeading">
            {t(guestResponseLabel(myRsvp))}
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
              onPress={() => setDraft(toDraft(myRsvp))}
            />
          )}
        </>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 12 } });
