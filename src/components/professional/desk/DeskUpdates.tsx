import { useIsFocused } from 'expo-router';
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceField } from '@design/forms/ChoiceField';
import { TextField } from '@design/forms/TextField';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Card } from '@design/surfaces/Card';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatRelativeTime, formatShortDateTime } from '@/core/format/dateText';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useCreditedEvents } from '@/hooks/professional/useCreditedEvents';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchPromoterUpdates, publishPromoterUpdate } from '@/services/professional/promoterUpdates';
import { showToast } from '@/stores/shell/useAppToastStore';

export type UpdateDraft = { body: string; eventIds: string[] };
export const EMPTY_UPDATE: UpdateDraft = { body: '', eventIds: [] };

interface DeskUpdatesProps {
  entityId: string;
  /** Held by the desk, so that a look at its other parts loses nothing. */
  draft: UpdateDraft;
  onDraftChange: (draft: UpdateDraft) => void;
}

/** What the profile told its followers, and a form for the next news. */
export function DeskUpdates({ entityId, ...form }: DeskUpdatesProps) {
  const { t } = useAppTranslation();
  const updates = useScopedRead(entityId, () => fetchPromoterUpdates(entityId), { isInView: useIsFocused() });

  return (
    <>
      <UpdateForm {...form} entityId={entityId} onPublished={() => void updates.reload()} />
      <SectionHeader title={t('professional.updates.earlier')} />
      <InlineError
        message={updates.error && t('professional.updates.loadFailed')}
        onRetry={() => void updates.reload()}
      />
      {updates.status === 'loading' && <LoadingState variant="skeleton" />}
      {updates.data?.length === 0 && (
        <Text variant="body" color="v3TextMuted">
          {t('professional.updates.none')}
        </Text>
      )}
      {updates.data?.map(({ id, body, publishedAt }) => (
        <Card key={id}>
          <Text variant="body">{body}</Text>
          <Text variant="metadata" color="v3TextMuted">
            {formatRelativeTime(publishedAt)}
          </Text>
        </Card>
      ))}
    </>
  );
}

function UpdateForm({
  entityId,
  draft,
  onDraftChange,
  onPublished,
}: DeskUpdatesProps & { onPublished: () => void }) {
  const { t, language } = useAppTranslation();
  const events = useCreditedEvents(entityId).data?.events ?? [];
  const [error, setError] = useState<string>();
  const { running, attempt } = useSingleAttempt<'publish'>();

  const publish = () =>
    void attempt('publish', async () => {
      setError(undefined);
      const result = await publishPromoterUpdate({ ...draft, entityId });
      if (!result.ok) return setError(result.error.userMessage);
      onDraftChange(EMPTY_UPDATE);
      showToast(t('professional.updates.published'));
      onPublished();
    });

  return (
    <>
      <TextField
        multiline
        label={t('professional.updates.label')}
        placeholder={t('professional.updates.placeholder')}
        value={draft.body}
        onChangeText={(body) => onDraftChange({ ...draft, body })}
        maxLength={2000}
      />
      {events.length > 0 && (
        <ChoiceField
          multiple
          label={t('professional.updates.events')}
          choices={events.map(({ eventId, title, startsAt }) => ({
            value: eventId,
            label: title || t('settings.organizerMode.untitled'),
            note: formatShortDateTime(startsAt, language),
          }))}
          value={draft.eventIds}
          onChange={(eventIds) => onDraftChange({ ...draft, eventIds })}
          testID="update-events"
        />
      )}
      <InlineError message={error} />
      <OvActionButton
        label={t('professional.updates.publish')}
        disabled={!draft.body.trim()}
        busy={running !== null}
        onPress={publish}
      />
    </>
  );
}
