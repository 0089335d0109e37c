/*
 * Runs the second step of the general create flow, where the member fills in the event's details.
 * The draft in the create-flow store is the only copy of the input: fields show its values,
 * changes go back as patches, and the new draft comes down again as a prop. Going on checks the
 * draft and either shows one message or opens the preview.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';

import { TextField } from '@design/forms/TextField';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CreateEventLinkImport } from '@/components/create/canvas/CreateEventLinkImport';
import { EventWhereSheet } from '@/components/create/canvas/EventWhereSheet';
import { BackendLinkSection } from '@/components/create/form/BackendLinkSection';
import { CreateFlowLayout } from '@/components/create/form/CreateFlowLayout';
import { CreateFlowLoading } from '@/components/create/form/CreateFlowLoading';
import { CreateScheduleFields } from '@/components/create/form/CreateScheduleFields';
import { DraftMediaField } from '@/components/create/form/DraftMediaField';
import { VibeTagsSection } from '@/components/create/form/VibeTagsSection';
import { needsBackendLink } from '@/domain/create/categoryRules';
import { coverFromFile } from '@/domain/create/cover/posterTemplates';
import type { CreateDraft } from '@/domain/create/createDraft';
import { GENERAL_CREATE_FLOW_TOTAL_STEPS } from '@/domain/create/createRoutes';
import { moveEvent, pickWhere } from '@/domain/create/location/eventWhere';
import { formatCreateWhereSummary } from '@/domain/create/location/whereSummary';
import { resolveCreatePublishReadiness } from '@/domain/create/publishReadiness';
import { findDetailsProblem } from '@/domain/create/wizard/detailsCheck';
import { EVENT_FLOW } from '@/hooks/create/flow/eventFlow';
import { useFlowDraft } from '@/hooks/create/flow/useFlowDraft';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { SubtypeSection } from './SubtypeSection';

/**
 * Split from the form so that `DetailsForm` can rely on a draft being there. Its hooks and local
 * state begin only when the draft exists.
 */
export function CreateDetailsScreen() {
  const { t } = useAppTranslation();
  const draft = useFlowDraft(EVENT_FLOW);
  return draft ? <DetailsForm draft={draft} /> : <CreateFlowLoading title={t('create.details.title')} />;
}

function DetailsForm({ draft }: { draft: CreateDraft }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  // Holds the message of the last try to go on. It isn't worked out while typing, so an unfinished
  // form shows no error before the button is pressed.
  const [error, setError] = useState<string | null>(null);
  const [isChoosingPlace, setChoosingPlace] = useState(false);

  // Common path for the changes that arrive as patches. It takes away the old message, which may
  // no longer apply, and merges only the given fields; for example, typing a title sends `{ title
  // }`. Vibe tags use the store's own `toggleVibe` instead. `getState` is enough here, because the
  // handler only writes and the draft is already subscribed to above.
  function edit(patch: Partial<CreateDraft>) {
    setError(null);
    useCreateFlowStore.getState().updateDraft(patch);
  }

  // Checks in two stages and reports at most one message. A problem with the details has priority;
  // only without one is the hint from the publish readiness asked for.
  function goOn() {
    const problem = findDetailsProblem(draft);
    const message = problem
      ? t(`create.details.errors.${problem}`)
      : resolveCreatePublishReadiness(draft).inlineHint;
    // Also clears an earlier message when nothing is wrong. Any message, including a readiness
    // hint, keeps the member on this step.
    setError(message);
    if (!message) router.push('/create/preview');
  }

  // Drafts that need a backend link choose it in place of the location row. The place sheet sits
  // outside that choice and is opened through `isChoosingPlace`. A picked file passes through
  // `coverFromFile`, so that the draft gets the fields of a cover and not the raw file data.
  return (
    <CreateFlowLayout
      title={t('create.details.title')}
      subtitle={t('create.details.subtitle')}
      step={2}
      totalSteps={GENERAL_CREATE_FLOW_TOTAL_STEPS}
      errorMessage={error}
      onPrimaryPress={goOn}
      testID="create-details"
    >
      <CreateEventLinkImport
        onOpenEvent={(id) => pushEventDetailOnce(router, { id })}
        onAttachLink={(eventLink) => edit({ eventLink })}
      />
      <TextField
        label={t('create.details.titleLabel')}
        value={draft.title}
        onChangeText={(title) => edit({ title })}
        maxLength={80}
        testID="create-details-title"
      />
      <SubtypeSection draft={draft} onChange={edit} />
      {needsBackendLink(draft) ? (
        <BackendLinkSection draft={draft} onChange={edit} />
      ) : (
        <ListGroup>
          <ListRow
            icon="location-outline"
            title={formatCreateWhereSummary(draft)}
            subtitle={t('create.canvas.where')}
            onPress={() => setChoosingPlace(true)}
            testID="create-details-where"
          />
        </ListGroup>
      )}
      <CreateScheduleFields draft={draft} onChange={edit} />
      <TextField
        multiline
        showCount
        label={t('create.builder.description')}
        value={draft.description}
        onChangeText={(description) => edit({ description })}
        maxLength={500}
        testID="create-details-description"
      />
      <TextField
        label={t('create.details.seriesLabel')}
        hint={t('create.details.seriesHint')}
        value={draft.seriesName ?? ''}
        onChangeText={(seriesName) => edit({ seriesName })}
        maxLength={80}
        testID="create-details-series"
      />
      <DraftMediaField
        draft={draft}
        onChange={({ mediaUrl, mediaType }) => edit(coverFromFile({ uri: mediaUrl, mediaType }))}
      />
      <VibeTagsSection
        disclosure="progressive"
        category={draft.category}
        selectedTags={draft.vibeTags}
        onToggle={useCreateFlowStore.getState().toggleVibe}
      />
      <EventWhereSheet
        visible={isChoosingPlace}
        value={pickWhere(draft)}
        onDone={(where) => {
          // The sheet returns only the place, and `moveEvent` turns it into a patch based on the
          // current draft. Closing the sheet without finishing leaves the draft as it was.
          edit(moveEvent(draft, where));
          setChoosingPlace(false);
        }}
        onClose={() => setChoosingPlace(false)}
      />
    </CreateFlowLayout>
  );
}
