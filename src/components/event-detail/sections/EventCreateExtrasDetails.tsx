/*
 * Shows the optional details that a host can add when creating an event, such as links, an RSVP
 * deadline and co-hosts. `buildRows` reads the untyped payload and turns it into plain rows, and
 * the component only draws them. What is missing or unusable is dropped while the rows are built,
 * so an empty result means that the whole section is hidden.
 */
import type { IconName } from '@design/media/Icon';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import type { Translate } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { readCreateEventAttendeeExtras } from '@/domain/create/attendeeExtras';
import { formatCreateRsvpDeadlineSummary, parseCreateRsvpDeadline } from '@/domain/create/rsvpDeadline';
import { TEXT_EXTRAS } from '@/domain/create/textExtras';
import { isSafeExternalHttpUrl } from '@/domain/events/tickets/externalUrl';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';

import { PageSection } from '../frame/PageSection';

/**
 * Only link rows have a `url`. Its presence is what gives a row the link role and a press handler.
 */
type Row = { id: string; icon: IconName; title: string; url?: string };

/**
 * Copy the list first, because `sort` changes an array in place and TEXT_EXTRAS is shared with
 * other modules.
 */
const ROWS = [...TEXT_EXTRAS].sort((one, other) => one.row - other.row);

function buildRows(payload: unknown, t: Translate): Row[] {
  const { coHostNames, ...texts } = readCreateEventAttendeeExtras(payload);
  // `flatMap` lets each extra give one row or none: an empty array leaves no gap. The order of
  // ROWS is kept.
  const rows = ROWS.flatMap(({ guestKey, rowId, kind, icon }): Row[] => {
    const value = texts[guestKey];
    if (!value) return [];
    if (kind === 'link') {
      // Drop the whole row if the address fails the check, since a link row that can't be opened
      // would be of no use.
      if (!isSafeExternalHttpUrl(value)) return [];
      return [{ id: rowId, icon, title: t(`eventDetail.extras.${guestKey}`), url: value }];
    }
    if (kind !== 'deadline')
      return [{ id: rowId, icon, title: t(`eventDetail.extras.${guestKey}`, { value }) }];
    // Format the deadline only if it parses to a date. Otherwise `deadline` is falsy and the row
    // is left out, so the raw text never reaches the page.
    const deadline = parseCreateRsvpDeadline(value).date && formatCreateRsvpDeadlineSummary(value);
    return deadline ? [{ id: rowId, icon, title: t('eventDetail.extras.rsvpBy', { value: deadline }) }] : [];
  });
  if (!coHostNames) return rows;
  // Co-hosts are a list and not a single text, so they are handled apart and come last. The names
  // 'Ana' and 'Ben' give 'Ana, Ben' with a count of 2, which the translation can use to choose its
  // wording.
  const names = coHostNames.join(', ');
  return [
    ...rows,
    {
      id: 'cohosts',
      icon: 'star-outline',
      title: t('eventDetail.extras.cohosts', { names, count: coHostNames.length }),
    },
  ];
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
            {...(url && { role: 'link', onPress: () => void openExternalUrlOrAlert(url) })}
            testID={`event-create-extra-${id}`}
          />
        ))}
      </ListGroup>
    </PageSection>
  );
}
