import { useRouter } from 'expo-router';

import { ChipGroup } from '@design/choices/ChipGroup';
import { ChoiceField } from '@design/forms/ChoiceField';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Notice } from '@design/states/Notice';
import { GENERAL_CREATE_COPY as COPY } from '@i18n/copy/create';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CreateLinkedEventSection } from '@/components/create/form/CreateLinkedEventSection';
import { WatchPlacePicker } from '@/components/create/form/WatchPlacePicker';
import type { CreateDraft } from '@/domain/create/createDraft';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchUserActiveLiveSession } from '@/services/live/liveSessionReads';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

interface PostUpdateContextProps {
  draft: CreateDraft;
  city: { cityKey: string; cityName: string };
  onChange: () => void;
}

const CONTEXTS = [
  { value: 'city_only', copy: 'postUpdateContextCityOnly' },
  { value: 'place', copy: 'postUpdateContextPlace' },
  { value: 'event', copy: 'postUpdateContextEvent' },
  { value: 'live', copy: 'postUpdateContextLive' },
  { value: 'team', copy: 'postUpdateContextTeam' },
] as const;

export function PostUpdateContext({ draft, city, onChange }: PostUpdateContextProps) {
  const { setPostContext } = useCreateFlowStore.getState();
  const { postUpdateContextType: type = 'city_only' } = draft;
  const { t } = useAppTranslation();

  function edit(patch: Partial<CreateDraft>) {
    onChange();
    useCreateFlowStore.getState().updateDraft(patch);
  }

  return (
    <>
      <ChipGroup
        title={COPY.postUpdateContextSection}
        choices={CONTEXTS.map(({ value, copy }) => ({
          value,
          label: COPY[copy],
          testID: `post-update-context-${value}`,
        }))}
        value={type}
        onChange={(value) => {
          onChange();
          setPostContext({ type: value });
        }}
      />
      {type === 'place' && (
        <WatchPlacePicker
          city={city}
          title={COPY.postUpdatePlaceHint(city.cityName)}
          selectedPlaceId={draft.watchPlaceId}
          selectedName={draft.venueName}
          onSelectPlace={(place) => edit({ watchPlaceId: place?.id, venueName: place?.name ?? '' })}
        />
      )}
      {type === 'event' && (
        <CreateLinkedEventSection
          linkedEventId={draft.linkedEventId}
          onSelectLinkedEvent={(linkedEventId) => edit({ linkedEventId })}
        />
      )}
      {type === 'live' && <LiveContext linkedId={draft.liveSessionId} />}
      {type === 'team' && (
        <ChoiceField
          label={COPY.postUpdateContextTeam}
          hint={COPY.postUpdateTeamHint}
          icon="flag-outline"
          choices={worldCupTeamMetadata2026.map(({ code, label, flagEmoji }) => ({
            value: code,
            label: `${flagEmoji} ${localizeTeamName(label, t)}`,
          }))}
          value={draft.worldCupTeamCode}
          onChange={(worldCupTeamCode) => edit({ worldCupTeamCode })}
          testID="post-update-team"
        />
      )}
    </>
  );
}

function LiveContext({ linkedId }: { linkedId: string | undefined }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { data, isLoading, error, reload } = useScopedRead('my-running-live', async () => {
    const live = await fetchUserActiveLiveSession();
    if (live.ok) useCreateFlowStore.getState().updateDraft({ liveSessionId: live.data.active?.session.id });
    return live;
  });
  if (isLoading && !data) return <LoadingState variant="spinner" />;
  if (error) return <InlineError message={t('errors.couldNotLoad')} onRetry={() => void reload()} />;
  return linkedId ? (
    <Notice message={COPY.postUpdateLiveLinked} testID="post-update-live-linked" />
  ) : (
    <Notice
      message={COPY.postUpdateLiveEmpty}
      actionLabel={COPY.postUpdateContextLive}
      onAction={() => router.push('/create/go-live')}
      testID="post-update-live-empty"
    />
  );
}
