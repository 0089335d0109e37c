import { CREATE_BACKEND_LINK_COPY } from '@i18n/copy/create';

import { CreateMatchPicker } from '@/components/create/form/CreateMatchPicker';
import { WatchPlacePicker } from '@/components/create/form/WatchPlacePicker';
import { HostCityField } from '@/components/create/worldCup/HostCityField';
import type { CreateDraft } from '@/domain/create/createDraft';
import { chooseMatch } from '@/domain/create/worldCup/hostCityChoice';

interface BackendLinkSectionProps {
  draft: CreateDraft;
  onChange: (patch: Partial<CreateDraft>) => void;
}

export function BackendLinkSection({ draft, onChange }: BackendLinkSectionProps) {
  const city = { cityKey: draft.cityKey, cityName: draft.city };
  return (
    <>
      <HostCityField draft={draft} onChange={onChange} />
      <WatchPlacePicker
        city={city}
        title={CREATE_BACKEND_LINK_COPY.watchPlacesInCity(draft.city)}
        selectedPlaceId={draft.watchPlaceId}
        selectedName={draft.venueName}
        onSelectPlace={(place) => onChange({ watchPlaceId: place?.id, venueName: place?.name ?? '' })}
      />
      <CreateMatchPicker
        city={city}
        selectedMatchId={draft.matchId}
        onSelectMatch={(match) => onChange(chooseMatch(draft, match))}
      />
    </>
  );
}
