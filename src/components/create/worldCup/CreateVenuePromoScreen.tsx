import { Redirect } from 'expo-router';
import { useState } from 'react';

import { TextField } from '@design/forms/TextField';
import { InlineError } from '@design/states/InlineError';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CreateFlowLayout } from '@/components/create/form/CreateFlowLayout';
import { CreateFlowLoading } from '@/components/create/form/CreateFlowLoading';
import { CreateMatchPicker } from '@/components/create/form/CreateMatchPicker';
import { CreateScheduleFields } from '@/components/create/form/CreateScheduleFields';
import { WatchPlacePicker } from '@/components/create/form/WatchPlacePicker';
import type { CreateDraft } from '@/domain/create/createDraft';
import { chooseMatch } from '@/domain/create/worldCup/hostCityChoice';
import {
  findMissingRequirement,
  isRequirementMet,
  VENUE_PROMO_REQUIREMENTS,
} from '@/domain/create/worldCup/sceneReadiness';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { useFlowDraft } from '@/hooks/create/flow/useFlowDraft';
import { useFlowPublish } from '@/hooks/create/flow/useFlowPublish';
import { WORLD_CUP_FLOWS } from '@/hooks/create/flow/worldCupFlows';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchVenuePromoAccess } from '@/services/professional/venuePromoAccess';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { HostCityField } from './HostCityField';
import { TeamField } from './TeamField';

export function CreateVenuePromoScreen() {
  const { t } = useAppTranslation();
  const draft = useFlowDraft(WORLD_CUP_FLOWS.venue_promo);
  const { data: access, error, reload } = useScopedRead('venue-promo-access', fetchVenuePromoAccess);

  if (access && !access.allowed) return <Redirect href="/create/venue-promo-access" />;
  if (access && draft) return <VenuePromoForm draft={draft} />;
  return (
    <CreateFlowLoading title={t('create.worldCupScene.venuePromo.title')}>
      {error && <InlineError message={error.userMessage} onRetry={() => void reload()} />}
    </CreateFlowLoading>
  );
}

function VenuePromoForm({ draft }: { draft: CreateDraft }) {
  const { t } = useAppTranslation();
  const [hasTried, setTried] = useState(false);
  const { error, isBusy, publish } = useFlowPublish();
  const missing = findMissingRequirement(draft, VENUE_PROMO_REQUIREMENTS);
  const shownMissing = hasTried ? missing : null;
  const city = { cityKey: draft.cityKey, cityName: draft.city };

  function edit(patch: Partial<CreateDraft>) {
    setTried(false);
    useCreateFlowStore.getState().updateDraft(patch);
  }

  return (
    <CreateFlowLayout
      title={t('create.worldCupScene.venuePromo.title')}
      subtitle={t('create.worldCupScene.venuePromo.subtitle')}
      primaryLabel={t(
        shownMissing
          ? `create.worldCupScene.nextTask.${shownMissing}`
          : 'create.worldCupScene.venuePromo.publish',
      )}
      isBusy={isBusy}
      errorMessage={shownMissing ? t(`create.worldCupScene.venuePromo.missing.${shownMissing}`) : error}
      onPrimaryPress={() => (missing ? setTried(true) : publish())}
      testID="venue-promo"
    >
      <TextField
        label={t('create.worldCupScene.titleLabel')}
        value={draft.title}
        onChangeText={(title) => edit({ title })}
        maxLength={80}
        testID="world-cup-title"
      />
      <HostCityField draft={draft} onChange={edit} />
      <WatchPlacePicker
        city={city}
        title={t('create.worldCupScene.watchPlaces', {
          city: localizeStoredCityName(draft.city, draft.cityKey),
        })}
        selectedPlaceId={draft.watchPlaceId}
        selectedName={draft.venueName}
        onSelectPlace={(place) => edit({ watchPlaceId: place?.id, venueName: place?.name ?? '' })}
      />
      <CreateMatchPicker
        city={city}
        selectedMatchId={draft.matchId}
        onSelectMatch={(match) => edit(chooseMatch(draft, match))}
      />
      <TeamField
        teamCode={draft.worldCupTeamCode}
        hint={
          isRequirementMet(draft, 'subject') || shownMissing === 'subject'
            ? undefined
            : t('create.worldCupScene.venuePromo.missing.subject')
        }
        onChange={edit}
      />
      <CreateScheduleFields draft={draft} onChange={edit} />
    </CreateFlowLayout>
  );
}
