import { ChipGroup } from '@design/choices/ChipGroup';
import { SectionHeader } from '@design/text/SectionHeader';
import { hasTranslation } from '@i18n/i18n';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { toggled } from '@/core/values/lists';
import {
  SCENE_CATEGORY_CATALOG,
  SCENE_INTENT_CATALOG,
  SCENE_VENUE_VIBE_CATALOG,
} from '@/domain/profile/taste/sceneCatalogs';
import {
  DISTANCE_PREFERENCES,
  PRICE_PREFERENCES,
  type ProfileScenePassport,
  SCHEDULE_PREFERENCES,
} from '@/domain/profile/taste/scenePassport';
import { getVisibleFanPassportLeagueCatalog } from '@/domain/ranking/taste/fanCatalogs';

interface ScenePassportPreferencesSectionProps {
  value: ProfileScenePassport;
  onChange: (value: ProfileScenePassport) => void;
}

export function ScenePassportPreferencesSection({ value, onChange }: ScenePassportPreferencesSectionProps) {
  const { t } = useAppTranslation();
  const lists = [
    ['favoriteCategories', 'categories', SCENE_CATEGORY_CATALOG],
    ['eventIntents', 'intents', SCENE_INTENT_CATALOG],
    ['venueVibes', 'vibes', SCENE_VENUE_VIBE_CATALOG],
    ['favoriteLeagues', 'leagues', getVisibleFanPassportLeagueCatalog()],
  ] as const;

  return (
    <>
      <SectionHeader
        title={t('profile.scenePassport.title')}
        subtitle={t('profile.scenePassport.subtitle')}
      />
      {lists.map(([field, catalog, entries]) => (
        <ChipGroup
          key={field}
          title={t(`profile.scenePassport.${field}`)}
          choices={entries.map(({ id, label }) => {
            const key = `sceneCatalog.${catalog}.${id}`;
            return { value: id, label: hasTranslation(key) ? t(key) : label };
          })}
          values={value[field]}
          onToggle={(id) => onChange({ ...value, [field]: toggled(value[field], id) })}
        />
      ))}
      <ChipGroup
        title={t('profile.scenePassport.scheduleTitle')}
        choices={SCHEDULE_PREFERENCES.map((id) => ({
          value: id,
          label: t(`profile.scenePassport.schedule.${id}`),
        }))}
        value={value.schedulePreference}
        onChange={(schedulePreference) => onChange({ ...value, schedulePreference })}
      />
      <ChipGroup
        title={t('profile.scenePassport.priceTitle')}
        choices={PRICE_PREFERENCES.map((id) => ({
          value: id,
          label: t(`profile.scenePassport.price.${id}`),
        }))}
        value={value.pricePreference}
        onChange={(pricePreference) => onChange({ ...value, pricePreference })}
      />
      <ChipGroup
        title={t('profile.scenePassport.distanceTitle')}
        choices={DISTANCE_PREFERENCES.map((id) => ({
          value: id,
          label: t(`profile.scenePassport.distance.${id}`),
        }))}
        value={value.distancePreference}
        onChange={(distancePreference) => onChange({ ...value, distancePreference })}
      />
    </>
  );
}
