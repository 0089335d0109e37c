/*
 * Lets a member write an update and post it either in their own name or as an entity they act for.
 * The text and its settings live in the draft, while the active author lives in the
 * acting-identity store. Two effects keep the two in step: first the draft's author becomes the
 * active one, then later switches are written to the draft. The active author also decides which
 * fields appear and which publish function runs.
 */
import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { TextField } from '@design/forms/TextField';
import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { Text } from '@design/text/Text';
import { GENERAL_CREATE_COPY as COPY } from '@i18n/copy/create';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CreateFlowLoading } from '@/components/create/form/CreateFlowLoading';
import { DraftMediaField } from '@/components/create/form/DraftMediaField';
import { DraftVisibilityField } from '@/components/create/form/DraftVisibilityField';
import { CreateGeneralCityDropdown } from '@/components/create/media/CreateGeneralCityDropdown';
import { ActingAsSwitcher } from '@/components/professional/ActingAsSwitcher';
import type { CreateDraft } from '@/domain/create/createDraft';
import {
  ENTITY_UPDATE_MAX_LENGTH,
  isGeneralPostUpdateDraft,
  POST_UPDATE_MAX_LENGTH,
} from '@/domain/create/publish/postUpdate';
import { type CreateFlowKind, useFlowDraft } from '@/hooks/create/flow/useFlowDraft';
import { usePostUpdatePublish } from '@/hooks/create/flow/usePostUpdatePublish';
import { useResolvedPhysicalCreateLocationContext } from '@/hooks/create/location/useResolvedPhysicalCreateLocationContext';
import { useHydrateActingIdentities } from '@/hooks/professional/useHydrateActingIdentities';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import {
  readActiveIdentity,
  useActingIdentityStore,
  useActiveIdentity,
} from '@/stores/auth/useActingIdentityStore';
import { useCreateFlowStore, useIsDraftClosed } from '@/stores/create/useCreateFlowStore';

import { OrganizerUpdateAttachList } from './OrganizerUpdateAttachList';
import { PostUpdateContext } from './PostUpdateContext';

/**
 * Describes this flow to `useFlowDraft`. It sits outside the component, so each render passes the
 * same object.
 */
const POST_UPDATE: CreateFlowKind = {
  isOwn: isGeneralPostUpdateDraft,
  begin: () => ({ publishKind: 'pulse_post', category: 'general_event' }),
};

export function CreateGeneralPostUpdateScreen() {
  const { t } = useAppTranslation();
  const draft = useFlowDraft(POST_UPDATE);
  // `retry` doubles as the sign of a failed load: when it is there, the screen offers it with the
  // error.
  const { isAwaited, retry } = useHydrateActingIdentities();
  // Wait until the entity for which the draft was written is known. Otherwise, the update would be posted in the
  // member's own name.
  const needsProfile = Boolean(draft?.linkedEventEntityId);
  // A draft without an entity shows its form at once, whatever the state of the identities. One
  // with an entity waits as long as they are awaited or a retry is on offer.
  if (draft && !(needsProfile && (isAwaited || retry))) return <PostUpdateForm draft={draft} />;
  return (
    <CreateFlowLoading title={COPY.postUpdateTitle}>
      {needsProfile && retry ? <InlineError message={t('errors.couldNotLoad')} onRetry={retry} /> : undefined}
    </CreateFlowLoading>
  );
}

function PostUpdateForm({ draft }: { draft: CreateDraft }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const identity = useActiveIdentity();
  // `clientPublishId` serves below as the identity of the draft: a new value makes both author
  // effects run again.
  const { clientPublishId, linkedEventEntityId: entityId } = draft;
  const { context, onSelectCity, onEnableLocation } = useResolvedPhysicalCreateLocationContext({
    initialCityKey: draft.cityKey,
  });
  const isClosed = useIsDraftClosed();
  // Looks for the draft's entity among the identities, whose keys are compared with entity ids. It
  // is false when the draft has no entity.
  const isProfileKnown = useActingIdentityStore(({ availableIdentities }) =>
    availableIdentities.some(({ key }) => key === entityId),
  );
  // An effect event, so it reads the latest `entityId` without making it a reason to run again.
  const actAsAuthor = useEffectEvent(() => {
    if (entityId) useActingIdentityStore.getState().setActiveKey(entityId);
  });
  // Runs for a new draft and when the profile becomes known or is lost. The active identity must
  // not be added here: a switch by the member would then be reverted to the draft's old author.
  // This effect must also stay above the one for `keepAuthor`, since effects run in the order they
  // are written and the draft's author has to be active before it is compared.
  useEffect(() => actAsAuthor(), [clientPublishId, isProfileKnown]);
  // Keeps the chosen author in the draft, so that the update never gets another one after a restart.
  const keepAuthor = useEffectEvent(() => {
    // Reads the store instead of `identity`, because `actAsAuthor` may have changed the author
    // just before, and `identity` still has the value from the render.
    const author = readActiveIdentity();
    const { updateDraft, setPostContext } = useCreateFlowStore.getState();
    // Example: the draft belongs to entity A and the member switches to B. The ids differ, so the
    // draft takes B and drops the attached event, which was chosen for A. If A is still active,
    // nothing is written.
    if (author.kind === 'person') {
      // If the member no longer has the profile, they didn't choose this themselves. `publishAsPerson` then tells them.
      if (isProfileKnown) setPostContext({ type: 'city_only' });
    } else if (author.entityId !== entityId)
      updateDraft({ linkedEventEntityId: author.entityId, linkedEventId: undefined });
  });
  useEffect(() => keepAuthor(), [clientPublishId, identity.key]);
  const { publishAsPerson, publishAsEntity, isPublishing, error, clearError } = usePostUpdatePublish();
  // `||` also falls back to `cityKey` when the backend key is an empty string, which `??` would
  // keep.
  const city = { cityKey: context.backendCityKey || context.cityKey, cityName: context.cityName };

  function edit(patch: Partial<CreateDraft>) {
    clearError();
    useCreateFlowStore.getState().updateDraft(patch);
  }

  /** A place belongs to one city, so a new city clears the place. */
  const changeCity = (cityKey: string, cityName: string) =>
    edit({ cityKey, city: cityName, watchPlaceId: undefined, venueName: '' });

  // The author type decides the path. Only a personal post needs the city, so it is written to the
  // draft just before publishing.
  function publish() {
    if (identity.kind === 'entity') publishAsEntity(draft, identity.entityId);
    else {
      // Brings in the city of the location context, which the draft may lack: after locating,
      // `changeCity('', '')` has left it empty.
      edit({ cityKey: city.cityKey, city: city.cityName });
      // Must be read from the store after the edit. The `draft` of this render doesn't contain the
      // city that was just written.
      publishAsPerson(useCreateFlowStore.getState().draft);
    }
  }

  // An attached event is shown as selected only if the draft's entity is the active one, so an
  // event of the former author doesn't appear chosen right after a switch. Selecting one writes
  // the event and its entity together, which keeps the pair consistent. The button stays busy once
  // the draft is closed, not just while publishing.
  return (
    <Screen
      title={COPY.postUpdateTitle}
      onBack={() => goBackOrHome(router)}
      closed={isClosed}
      testID="create-post-update-screen"
      footer={
        <>
          <InlineError message={error} testID="post-update-error" />
          <OvActionButton
            label={t('create.postUpdate.post')}
            busy={isPublishing || isClosed}
            onPress={publish}
            testID="post-update-publish"
          />
        </>
      }
    >
      <ActingAsSwitcher>
        <Text color="v3TextSecondary">{COPY.postUpdateSubtitle}</Text>
      </ActingAsSwitcher>
      <TextField
        multiline
        showCount
        label={COPY.postUpdateBodySection}
        placeholder={COPY.postUpdateBodyHint}
        maxLength={identity.kind === 'entity' ? ENTITY_UPDATE_MAX_LENGTH : POST_UPDATE_MAX_LENGTH}
        value={draft.description}
        onChangeText={(description) => edit({ description })}
        testID="post-update-text"
      />
      {identity.kind === 'entity' ? (
        <OrganizerUpdateAttachList
          entityId={identity.entityId}
          selectedEventId={entityId === identity.entityId ? draft.linkedEventId : undefined}
          onSelectEventId={(linkedEventId) => edit({ linkedEventId, linkedEventEntityId: identity.entityId })}
        />
      ) : (
        <>
          <DraftMediaField draft={draft} onChange={edit} />
          <CreateGeneralCityDropdown
            city={context}
            onSelect={(cityKey, cityName) => {
              // Both calls are needed: the first updates the location context that the dropdown
              // displays, the second the draft, where it also clears the place.
              onSelectCity(cityKey, cityName);
              changeCity(cityKey, cityName);
            }}
            locate={{ onEnableLocation, onLocated: () => changeCity('', '') }}
          />
          <PostUpdateContext draft={draft} city={city} onChange={clearError} />
          <DraftVisibilityField
            value={draft.visibility}
            onChange={(visibility) => edit({ visibility })}
            isPost
          />
        </>
      )}
    </Screen>
  );
}
