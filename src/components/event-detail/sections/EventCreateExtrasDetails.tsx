import type { IconName } from '@design/media/Icon';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import type { Translate } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { readCreateEventAttendeeExtras } from '@/domain/create/attendeeExtras';
import { formatCreateRsvpDeadlineSummary, parseCreateRsvpDeadline } from '@/domain/create/rsvpDeadline';
import { isSafeExternalHttpUrl } from '@/domain/events/tickets/externalUrl';
import { openSafeExternalUrl } from '@/services/share/externalLinks';

import { PageSection } from '../frame/PageSection';

type Row = { id: string; icon: IconName; title: string; url?: string };

function buildRows(payload: unknown, t: Translate): Row[] {
  const { cost, dressCode, capacity, rsvpDeadline, playlist, eventLink, coHostNames } =
    readCreateEventAttendeeExtras(payload);
  const deadline =
    parseCreateRsvpDeadline(rsvpDeadline).date && formatCreateRsvpDeadlineSummary(rsvpDeadline);

  const rows: Row[] = [];
  const add = (id: string, icon: IconName, title: string, url?: string) =>
    rows.push({ id, icon, title, url });
  if (cost) add('cost', 'cash-outline', t('eventDetail.extras.cost', { value: cost }));
  if (dressCode) add('dress', 'shirt-outline', t('eventDetail.extras.dressCode', { value: dressCode }));
  if (capacity) add('capacity', 'people-outline', t('eventDetail.extras.capacity', { value: capacity }));
  if (deadline) add('rsvp', 'hourglass-outline', t('eventDetail.extras.rsvpBy', { value: deadline }));
  if (isSafeExternalHttpUrl(playlist))
    add('playlist', 'musical-notes-outline', t('eventDetail.extras.playlist'), playlist);
  if (isSafeExternalHttpUrl(eventLink))
    add('link', 'link-outline', t('eventDetail.extras.eventLink'), eventLink);
  if (coHostNames)
    add('cohosts', 'star-outline', t('eventDetail.extras.cohosts', { names: coHostNames.join(', ') }));
  return rows;
}

export function EventCreateExtrasDetails({ payload }: { payload: unknown }) {
  const { t } = useAppTranslation();
  const rows = buildRows(payload, t);
  if (rows.length === 0) return null;

  return (
    <PageSection title={t('eventDetail.extras.title')} testID="event-create-extras">
      <ListGroup>
        {rows.map(({ id, url, ...row }) => (
          <ListRow
            key={id}
            {...row}
            {...(url && { role: 'link', onPress: () => void openSafeExternalUrl(url) })}
            testID={`event-create-extra-${id}`}
          />
        ))}
      </ListGroup>
    </PageSection>
  );
}
