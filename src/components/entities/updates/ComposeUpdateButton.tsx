import { useRouter } from 'expo-router';
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceField } from '@design/forms/ChoiceField';
import { TextField } from '@design/forms/TextField';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { InlineError } from '@design/states/InlineError';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatEventTime } from '@/core/format/dateText';
import { buildInitialDraft } from '@/domain/create/initialDraft';
import { ENTITY_UPDATE_MAX_LENGTH } from '@/domain/create/publish/postUpdate';
import type { EntityEventPreview } from '@/domain/entities/entityEventPreview';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useCreatePublishAttemptId } from '@/hooks/forms/useCreatePublishAttemptId';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useHydrateActingIdentities } from '@/hooks/professional/useHydrateActingIdentities';
import { useInSight } from '@/hooks/shell/useInSight';
import { useActingIdentityStore } from '@/stores/auth/useActingIdentityStore';
import { publishUpdateAsEntity } from '@/stores/create/publishing/postUpdates';
import { publishDraft } from '@/stores/create/publishing/sendDraft';

interface ComposeUpdateButtonProps {
  entity: Pick<PublicEntity, 'id' | 'claimedByUserId'>;
  events: readonly Pick<EntityEventPreview, 'id' | 'title' | 'startTime' | 'timeZone'>[];
  onPublished: () => void;
}

/** Nothing for a member who does not run the profile. */
export function ComposeUpdateButton({ entity, events, onPublished }: ComposeUpdateButtonProps) {
  const { t } = useAppTranslation();
  const viewerId = useSessionOwnerId();
  useHydrateActingIdentities();
  const identity = useActingIdentityStore(({ availableIdentities }) =>
    availableIdentities.find((other) => other.kind === 'entity' && other.entityId === entity.id),
  );
  const router = useRouter();
  const isInSight = useInSight();
  const [isOpen, setOpen] = useState(false);
  const [body, setBody] = useState('');
  const [eventIds, setEventIds] = useState<string[]>([]);
  const [error, setError] = useState<string>();
  const { running, attempt } = useSingleAttempt<'publish'>();
  const publicationId = useCreatePublishAttemptId();
  // What is on its way goes on without this screen.
  useLeaveGuard(body.trim() !== '' && running === null);
  if (!identity && entity.claimedByUserId !== viewerId) return null;

  const publish = () =>
    attempt('publish', async () => {
      setError(undefined);
      const draft = {
        ...buildInitialDraft(),
        publishKind: 'pulse_post' as const,
        description: body,
        linkedEventId: eventIds[0],
        linkedEventEntityId: entity.id,
        clientPublishId: publicationId.peekOrCreate(),
      };
      const result = await publishDraft({
        draft,
        send: () => publishUpdateAsEntity(draft, entity.id, eventIds),
        isInSight,
        reopen() {
          if (identity) useActingIdentityStore.getState().setActiveKey(identity.key);
          router.push('/create/post-update');
        },
      });
      if (result && !result.ok) {
        setError(result.error.userMessage);
        return;
      }
      publicationId.clear();
      setBody('');
      setEventIds([]);
      setOpen(false);
      onPublished();
    });

  return (
    <>
      <OvActionButton
        tone="secondary"
        icon="megaphone-outline"
        label={t('entityProfile.promoter.compose')}
        onPress={() => setOpen(true)}
        testID="promoter-update-compose"
      />
      <BottomSheet
        visible={isOpen}
        onClose={() => setOpen(false)}
        title={t('entityProfile.promoter.compose')}
        subtitle={t('entityProfile.promoter.composeHint')}
        footer={
          <OvActionButton
            label={t('entityProfile.promoter.publish')}
            disabled={!body.trim()}
            busy={running !== null}
            onPress={() => void publish()}
            testID="promoter-update-publish"
          />
        }
      >
        <TextField
          multiline
          showCount
          maxLength={ENTITY_UPDATE_MAX_LENGTH}
          label={t('entityProfile.promoter.text')}
          value={body}
          onChangeText={setBody}
          testID="promoter-update-text"
        />
        {events.length > 0 && (
          <ChoiceField
            multiple
            label={t('entityProfile.promoter.lineup')}
            choices={events.map(({ id, title, startTime, timeZone }) => ({
              value: id,
              label: title,
              note: formatEventTime(startTime, { timeZone }),
            }))}
            value={eventIds}
            onChange={setEventIds}
            testID="promoter-update-events"
          />
        )}
        <InlineError message={error} />
      </BottomSheet>
    </>
  );
}
