import { useIsFocused, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceField } from '@design/forms/ChoiceField';
import { TextField } from '@design/forms/TextField';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { InlineError } from '@design/states/InlineError';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { CreateDraft } from '@/domain/create/createDraft';
import { buildInitialDraft } from '@/domain/create/initialDraft';
import { ENTITY_UPDATE_MAX_LENGTH } from '@/domain/create/publish/postUpdate';
import type { EntityEventPreview } from '@/domain/entities/entityEventPreview';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useHydrateActingIdentities } from '@/hooks/professional/useHydrateActingIdentities';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { useInSight } from '@/hooks/shell/useInSight';
import { useActingIdentityStore } from '@/stores/auth/useActingIdentityStore';
import { publishUpdateAsEntity } from '@/stores/create/publishing/postUpdates';
import { publishDraft } from '@/stores/create/publishing/sendDraft';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

interface ComposeUpdateButtonProps {
  entity: Pick<PublicEntity, 'id' | 'claimedByUserId'> & { entityType: string };
  events: readonly Pick<EntityEventPreview, 'id' | 'title' | 'startTime' | 'timeZone'>[];
  onPublished: () => void;
}

const beginUpdate = (): CreateDraft => ({ ...buildInitialDraft(), publishKind: 'pulse_post' });

/** Nothing for a member who does not run the profile. */
export function ComposeUpdateButton({ entity, events, onPublished }: ComposeUpdateButtonProps) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const viewerId = useSessionOwnerId();
  useHydrateActingIdentities();
  const isActing = useActingIdentityStore(({ availableIdentities }) =>
    availableIdentities.some((other) => other.kind === 'entity' && other.entityId === entity.id),
  );
  const router = useRouter();
  const isScreenInSight = useInSight();
  const isFocused = useIsFocused();
  const isOpen = useRef(false);
  const [isShown, setShown] = useState(false);
  const [draft, setDraft] = useState(beginUpdate);
  const [error, setError] = useState<string>();
  const { running, attempt } = useSingleAttempt<'publish'>();
  const isBusy = running !== null;
  const { description: body, profileUpdate } = draft;
  const eventIds = profileUpdate?.eventIds ?? [];
  // What is on its way goes on without this screen.
  useLeaveGuard(body.trim() !== '' && !isBusy);

  const isOwn = (other: CreateDraft) => other.profileUpdate?.entityId === entity.id;
  function show(isWanted: boolean) {
    isOpen.current = isWanted;
    setShown(isWanted);
  }

  /** Goes on with an update of this profile that could not be published. */
  function showUpdate() {
    const unsent = !body.trim() && useCreateFlowStore.getState().takeUnsent(isOwn);
    if (unsent) setDraft(unsent);
    show(true);
  }
  const isReopened = useCreateFlowStore((flow) => isOwn(flow.draft)) && isFocused && !isBusy;
  const reopen = useEffectEvent(showUpdate);
  useEffect(() => {
    if (isReopened) void useCreateFlowStore.getState().hydrate().then(reopen);
  }, [isReopened]);

  if (!isActing && entity.claimedByUserId !== viewerId) return null;

  const publish = () =>
    attempt('publish', async () => {
      setError(undefined);
      const update = { entityId: entity.id, eventIds };
      const result = await publishDraft({
        draft: { ...draft, profileUpdate: update },
        send: (number) => publishUpdateAsEntity(draft, update, number),
        isInSight: () => isOpen.current && isScreenInSight(),
        reopen: () =>
          router.navigate({
            pathname: '/entity/[type]/[key]',
            params: { type: entity.entityType, key: entity.id },
          }),
      });
      if (result && !result.ok) return setError(result.error.userMessage);
      setDraft(beginUpdate());
      show(false);
      return onPublished();
    });

  return (
    <>
      <OvActionButton
        tone="secondary"
        icon="megaphone-outline"
        label={t('entityProfile.promoter.compose')}
        onPress={() => void useCreateFlowStore.getState().hydrate().then(showUpdate)}
        testID="promoter-update-compose"
      />
      <BottomSheet
        visible={isShown}
        onClose={() => show(false)}
        title={t('entityProfile.promoter.compose')}
        subtitle={t('entityProfile.promoter.composeHint')}
        footer={
          <>
            <InlineError message={error} />
            <OvActionButton
              label={t('entityProfile.promoter.publish')}
              disabled={!body.trim()}
              busy={isBusy}
              onPress={() => void publish()}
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
          editable={!isBusy}
          value={body}
          onChangeText={(description) => setDraft({ ...draft, description })}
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
            disabled={isBusy}
            value={eventIds}
            onChange={(chosen) =>
              setDraft({ ...draft, profileUpdate: { entityId: entity.id, eventIds: chosen } })
            }
            testID="promoter-update-events"
          />
        )}
      </BottomSheet>
    </>
  );
}
