import { useState } from 'react';

import { FieldButton } from '@design/forms/FieldButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventRsvpDeadlineSheet } from '@/components/create/canvas/EventRsvpDeadlineSheet';
import type { CreateDraft } from '@/domain/create/createDraft';
import { resolveVenueTimeZone } from '@/domain/create/location/venueTimeZone';
import { formatCreateRsvpDeadlineSummary } from '@/domain/create/rsvpDeadline';

interface RsvpDeadlineFieldProps {
  draft: CreateDraft;
  error?: string;
  onChange: (patch: Pick<CreateDraft, 'rsvpDeadline'>) => void;
}

export function RsvpDeadlineField({ draft, error, onChange }: RsvpDeadlineFieldProps) {
  const { t } = useAppTranslation();
  const [isOpen, setOpen] = useState(false);
  const { rsvpDeadline = '', date, startTime } = draft;
  const close = () => setOpen(false);
  return (
    <>
      <FieldButton
        label={t('create.worldCupScene.rsvpBy')}
        icon="hourglass-outline"
        placeholder={t('create.addOns.pickDeadline')}
        text={rsvpDeadline && formatCreateRsvpDeadlineSummary(rsvpDeadline)}
        error={error}
        onPress={() => setOpen(true)}
        testID="world-cup-rsvp-by"
      />
      <EventRsvpDeadlineSheet
        visible={isOpen}
        value={rsvpDeadline}
        eventDate={date}
        eventTime={startTime}
        timeZone={resolveVenueTimeZone(draft)}
        onDone={(chosen) => {
          onChange({ rsvpDeadline: chosen });
          close();
        }}
        onClose={close}
      />
    </>
  );
}
