import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { TextField } from '@design/forms/TextField';
import { Notice } from '@design/states/Notice';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { matchCuratorEventLink } from '@/services/curated/eventLinkMatch';

interface CreateEventLinkImportProps {
  onOpenEvent: (eventId: string) => void;
  onAttachLink: (link: string) => void;
}

/** Checks whether an event with a page on another website is already in the app. */
export function CreateEventLinkImport({ onOpenEvent, onAttachLink }: CreateEventLinkImportProps) {
  const { t } = useAppTranslation();
  const [isExpanded, setExpanded] = useState(false);
  const [text, setText] = useState('');
  const [asked, setAsked] = useState('');
  const link = text.trim();
  const check = useScopedValue(asked ? `event-link:${asked}` : null, () => matchCuratorEventLink(asked));
  const match = check.value;

  function toggle() {
    setExpanded(!isExpanded);
    setAsked('');
  }

  return (
    <>
      <ListGroup>
        <ListRow
          icon="link-outline"
          title={t('create.linkImport.title')}
          subtitle={t('create.linkImport.help')}
          aria-expanded={isExpanded}
          onPress={toggle}
          testID="create-event-link-toggle"
        />
      </ListGroup>
      {isExpanded && (
        <>
          <TextField
            placeholder={t('create.linkImport.placeholder')}
            value={text}
            onChangeText={(typed) => {
              setText(typed);
              setAsked('');
            }}
            inputMode="url"
            autoCapitalize="none"
            autoCorrect={false}
            maxLength={2048}
            testID="create-event-link-input"
          />
          <OvActionButton
            tone="secondary"
            label={t(check.isLoading ? 'create.linkImport.checking' : 'create.linkImport.check')}
            busy={check.isLoading}
            disabled={!link}
            onPress={() => (asked === link ? void check.reload() : setAsked(link))}
            testID="create-event-link-lookup"
          />
        </>
      )}
      {isExpanded && match && (
        <Notice
          tone={match.status === 'matched' || match.status === 'not_found' ? 'info' : 'warning'}
          title={t(`create.linkImport.status.${match.status}`)}
          message={
            match.status === 'matched' ? joinLine(match.event.title, match.event.venueName) : match.url
          }
          actionLabel={
            match.status === 'matched'
              ? t('create.linkImport.open')
              : match.status === 'not_found'
                ? t('create.linkImport.attach')
                : undefined
          }
          onAction={() => {
            if (match.status === 'matched') return onOpenEvent(match.event.id);
            onAttachLink(match.url);
            return toggle();
          }}
          testID="create-event-link-result"
        />
      )}
    </>
  );
}
