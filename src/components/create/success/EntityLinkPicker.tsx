import { useState } from 'react';

import { InlineError } from '@design/states/InlineError';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import {
  fetchCreditedEntityIds,
  fetchMyLinkableProfessionalEntities,
  linkPublishedEventToChosenEntity,
} from '@/services/professional/eventCredit';

export function EntityLinkPicker({ eventId }: { eventId: string }) {
  const { t } = useAppTranslation();
  const profiles = useScopedRead(`linkable-profiles:${eventId}`, fetchMyLinkableProfessionalEntities);
  const credited = useScopedRead(`credited-profiles:${eventId}`, () => fetchCreditedEntityIds(eventId));
  const { attempt, running } = useSingleAttempt<'link'>();
  const [linkedId, setLinkedId] = useState<string | null>();
  const [error, setError] = useState<string>();

  const link = (entityId: string | null) =>
    attempt('link', async () => {
      setError(undefined);
      const result = await linkPublishedEventToChosenEntity(eventId, entityId);
      if (result.ok) return setLinkedId(entityId);
      setError(result.error.userMessage);
      // The link may have been stored despite the error, so read it again.
      setLinkedId(undefined);
      await credited.reload();
    });

  if (profiles.status === 'failed') {
    return (
      <InlineError
        message={t('create.professionalEntityLink.unread')}
        onRetry={() => void profiles.reload()}
      />
    );
  }
  if (!profiles.data?.length) return null;
  const known = profiles.data.find(({ entityId }) => credited.data?.includes(entityId));
  const chosenId = linkedId === undefined && credited.data ? (known?.entityId ?? null) : linkedId;
  return (
    <>
      <ListGroup
        title={t('create.professionalEntityLink.title')}
        footnote={t('create.professionalEntityLink.hint')}
        testID="entity-link-picker"
      >
        {[...profiles.data, { entityId: null, label: t('create.professionalEntityLink.none') }].map(
          ({ entityId, label }) => (
            <ListRow
              key={entityId}
              role="radio"
              title={label}
              selected={entityId === chosenId}
              disabled={running !== null}
              onPress={() => void link(entityId)}
              testID={`entity-link-${entityId ?? 'none'}`}
            />
          ),
        )}
      </ListGroup>
      <InlineError message={error} />
    </>
  );
}
