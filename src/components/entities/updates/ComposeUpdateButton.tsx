import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceField } from '@design/forms/ChoiceField';
import { TextField } from '@design/forms/TextField';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { InlineError } from '@design/states/InlineError';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { ENTITY_UPDATE_MAX_LENGTH } from '@/domain/create/publish/postUpdate';
import type { EntityEventPreview } from '@/domain/entities/entityEventPreview';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useProfileUpdate } from '@/hooks/create/flow/useProfileUpdate';
import { useHydrateActingIdentities } from '@/hooks/professional/useHydrateActingIdentities';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { useActingIdentityStore } from '@/stores/auth/useActingIdentityStore';

interface ComposeUpdateButtonProps {
  entity: Pick<PublicEntity, 'id' | 'claimedByUserId'> & { entityType: string };
  events: readonly Pick<EntityEventPreview, 'id' | 'title' | 'startTime' | 'timeZone'>[];
  onPublished: () => void;
}

export function ComposeUpdateButton({ entity, events, onPublished }: ComposeUpdateButtonProps) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const viewerId = useSessionOwnerId();
  useHydrateActingIdentities();
  const isActing = useActingIdentityStore(({ availableIdentities }) =>
    availableIdentities.some((other) => other.kind === 'entity' && other.entityId === entity.id),
  );
  const update = useProfileUpdate(entity, onPublished);
  if (!isActing && entity.claimedByUserId !== viewerId) return null;

  return (
    <>
      <OvActionButton
        tone="secondary"
        icon="megaphone-outline"
        label={t('entityProfile.promoter.compose')}
        onPress={update.open}
        testID="promoter-update-compose"
      />
      <BottomSheet
        visible={update.isShown}
        onClose={update.close}
        title={t('entityProfile.promoter.compose')}
        subtitle={t('entityProfile.promoter.composeHint')}
        footer={
          <>
            <InlineError message={update.error} />
            <OvActionButton
              label={t('entityProfile.promoter.publish')}
              disabled={!update.body.trim()}
              busy={update.isBusy}
              onPress={update.publish}
              testID="promoter-update-publish"
            />
          </>
        }
      >
        <TextField
          multiline
          showCount
          maxLength={ENTITY_UPDATE_MAX_LENGTH}
          label={t('entityProfile.promoter.text')}
          editable={!update.isBusy}
          value={update.body}
          onChangeText={update.changeBody}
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
            disabled={update.isBusy}
            value={update.eventIds}
            onChange={update.changeEvents}
            testID="promoter-update-events"
          />
        )}
      </BottomSheet>
    </>
  );
}
