import { useRouter } from 'expo-router';
import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { ChoiceField } from '@design/forms/ChoiceField';
import { TextField } from '@design/forms/TextField';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { pickChanged } from '@/core/values/edits';
import { DEFAULT_LIVE_SESSION_TITLE } from '@/domain/live/host/goLiveEntry';
import {
  buildLiveSessionCaption,
  LIVE_SCENE_CATEGORIES,
  type LiveSceneCategory,
  resolveLiveSessionDisplayTitle,
} from '@/domain/live/liveMetadata';
import type { PulseLiveSession } from '@/domain/live/liveSession';
import { useEdits } from '@/hooks/forms/useEdits';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useEndedLive } from '@/hooks/live/useEndedLive';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useInSight } from '@/hooks/shell/useInSight';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { fetchEventOptions, fetchWatchPlaceOptions } from '@/services/create/pickerOptions';
import { updatePulseLiveSessionDetails } from '@/services/live/liveSessionWrites';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { showToast } from '@/stores/shell/useAppToastStore';

const TITLE_MAX_LENGTH = 120;
/** Shorter than the limit of the stored caption, which also contains the category. */
const DESCRIPTION_MAX_LENGTH = 480;
const NONE = 'none';

export function GoLiveDetailsScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { data, error, isLoading, reload } = useEndedLive(useRouteParam('sessionId')?.trim() || undefined);
  const onBack = () => goBackOrHome(router);

  if (data?.session) return <DetailsForm key={data.session.id} session={data.session} onBack={onBack} />;
  return (
    <Screen title={t('create.liveDetails.title')} onBack={onBack}>
      {isLoading ? (
        <LoadingState variant="skeleton" bleeds />
      ) : (
        <EmptyState
          variant="card"
          icon="radio-outline"
          title={error?.userMessage ?? t('create.liveEnded.sessionNotFound')}
          actionLabel={error && t('common.retry')}
          onAction={() => void reload()}
          testID="live-details-missing"
        />
      )}
    </Screen>
  );
}

type LiveForm = {
  title: string;
  description: string;
  sceneCategory: LiveSceneCategory;
  eventId: string;
  placeId: string;
};

const describeLive = ({ title, eventId, placeId, ...caption }: LiveForm) => ({
  // Replace a blank title with the default, because an update without a title keeps the old one.
  title: title.trim() || DEFAULT_LIVE_SESSION_TITLE,
  caption: buildLiveSessionCaption(caption),
  eventId: eventId === NONE ? null : eventId,
  placeId: placeId === NONE ? null : placeId,
});

function DetailsForm({ session, onBack }: { session: PulseLiveSession; onBack: () => void }) {
  const { t } = useAppTranslation();
  const { id: sessionId, cityKey } = session;
  const stored = {
    title: resolveLiveSessionDisplayTitle(session) ?? '',
    description: session.caption ?? '',
    sceneCategory: session.sceneCategory ?? ('general' as const),
    eventId: session.eventId ?? NONE,
    placeId: session.placeId ?? NONE,
  };
  const { form, hasChanges, change } = useEdits(stored);
  const [error, setError] = useState<string | null>(null);
  const [isSaving, setSaving] = useState(false);
  const release = useLeaveGuard(hasChanges);
  const isInSight = useInSight();

  const events = useScopedRead(`live-events:${cityKey}`, () =>
    fetchEventOptions({ cityKey, linkedId: session.eventId }),
  );
  const places = useScopedRead(`live-places:${cityKey}`, () => fetchWatchPlaceOptions({ cityKey }));
  const none = { value: NONE, label: t('create.liveDetails.none') };
  const toChoices = (options: { id: string; label: string }[] = []) => [
    none,
    ...options.map(({ id, label }) => ({ value: id, label })),
  ];

  async function save() {
    setSaving(true);
    setError(null);
    const result = await updatePulseLiveSessionDetails({
      sessionId,
      ...pickChanged(describeLive(stored), describeLive(form)),
    });
    setSaving(false);
    if (!result.ok) return setError(result.error.userMessage);
    release();
    showToast(t('create.liveDetails.saved'));
    if (isInSight()) onBack();
  }

  return (
    <Screen
      title={t('create.liveDetails.title')}
      onBack={onBack}
      closed={isSaving}
      footer={
        <>
          <InlineError message={error} />
          <OvActionButton
            label={t('create.generalCreate.goLiveDetailsSave')}
            busy={isSaving}
            onPress={() => void save()}
            testID="live-details-save"
          />
        </>
      }
      testID="live-details-screen"
    >
      <TextField
        label={t('create.liveDetails.nameLabel')}
        placeholder={t('create.liveDetails.namePlaceholder')}
        value={form.title}
        onChangeText={(title) => change({ title })}
        maxLength={TITLE_MAX_LENGTH}
        testID="live-details-title"
      />
      <TextField
        label={t('create.liveDetails.descriptionLabel')}
        value={form.description}
        onChangeText={(description) => change({ description })}
        maxLength={DESCRIPTION_MAX_LENGTH}
        multiline
        showCount
        testID="live-details-description"
      />
      <ChipGroup
        title={t('create.liveDetails.categoryLabel')}
        choices={LIVE_SCENE_CATEGORIES.map((value) => ({
          value,
          label: t(`create.liveDetails.category.${value}`),
          testID: `live-details-category-${value}`,
        }))}
        value={form.sceneCategory}
        onChange={(sceneCategory) => change({ sceneCategory })}
      />
      <ChoiceField
        label={t('create.liveDetails.eventLabel')}
        icon="calendar-outline"
        choices={toChoices(events.data)}
        value={form.eventId}
        onChange={(eventId) => change({ eventId })}
        error={events.error?.userMessage}
        testID="live-details-event"
      />
      <ChoiceField
        label={t('create.liveDetails.placeLabel')}
        icon="location-outline"
        choices={toChoices(places.data)}
        value={form.placeId}
        onChange={(placeId) => change({ placeId })}
        error={places.error?.userMessage}
        testID="live-details-place"
      />
    </Screen>
  );
}
