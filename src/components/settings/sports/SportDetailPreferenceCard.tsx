/*
 * Edits the preference for a single sport: whether to show events, whether to send alerts, and
 * which favorites are chosen. The parent owns the preference, and each control reports a full copy
 * with one field replaced. Only the search text and the choice to show the full list are local.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { SearchField } from '@design/forms/SearchField';
import { SwitchRow } from '@design/forms/SwitchRow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { foldText } from '@/core/text/fold';
import { type SportFavoriteOption, sportFavoriteCatalog } from '@/domain/sports/catalogs/sportFavorites';
import type { SportsInterestId } from '@/domain/sports/preferences/sportInterests';
import type { ProfileSportPreference } from '@/domain/sports/preferences/sportPreferences';

interface SportDetailPreferenceCardProps {
  sportId: SportsInterestId;
  sportLabel: string;
  preference: ProfileSportPreference;
  onChange: (preference: ProfileSportPreference) => void;
}

export function SportDetailPreferenceCard({
  sportId,
  sportLabel: sport,
  preference,
  onChange,
}: SportDetailPreferenceCardProps) {
  const { t } = useAppTranslation();

  return (
    <View style={styles.card} testID={`sports-detail-${sportId}`}>
      <Text variant="supporting" color="v3TextSecondary">
        {t('settings.sportsMatchday.dynamic.hint', { sport })}
      </Text>
      <View>
        <SwitchRow
          title={t('settings.sportsMatchday.dynamic.showEvents', { sport })}
          value={preference.showEvents}
          onValueChange={(showEvents) => onChange({ ...preference, showEvents })}
          testID={`sports-detail-${sportId}-events`}
        />
        <SwitchRow
          title={t('settings.sportsMatchday.dynamic.alerts', { sport })}
          value={preference.alertsEnabled}
          onValueChange={(alertsEnabled) => onChange({ ...preference, alertsEnabled })}
          testID={`sports-detail-${sportId}-alerts`}
        />
      </View>
      <Favorites sportId={sportId} sport={sport} preference={preference} onChange={onChange} />
    </View>
  );
}

const SHOWN_FAVORITES = 12;

/**
 * The detail is added only when there is one: "Ann" with detail "Oslo" reads "Ann · Oslo", and
 * without it just "Ann".
 */
const toChip = ({ id, label, detail }: SportFavoriteOption) => ({
  value: id,
  label: detail ? `${label} · ${detail}` : label,
});

function Favorites({
  sportId,
  sport,
  preference,
  onChange,
}: Omit<SportDetailPreferenceCardProps, 'sportLabel'> & { sport: string }) {
  const { t } = useAppTranslation();
  const [query, setQuery] = useState('');
  const [showsAll, setShowsAll] = useState(false);
  const catalog = sportFavoriteCatalog(sportId);
  const { favoriteIds } = preference;
  // This return has to stay below the hooks, because React needs the same hooks to run in the same
  // order on each render.
  if (catalog.length === 0) {
    return (
      <Text variant="supporting" color="v3TextMuted">
        {t('settings.sportsMatchday.dynamic.catalogPending', { sport })}
      </Text>
    );
  }

  // Query and catalog text are folded the same way before they are compared. An empty folded query
  // matches everything, so all favorites not yet chosen are offered.
  const wanted = foldText(query);
  const offered = catalog.filter(
    ({ id, label, detail }) =>
      !favoriteIds.includes(id) && [label, detail].some((text) => foldText(text).includes(wanted)),
  );
  // Counted from all matches, not from the visible chips, so the button remains after expanding
  // and can collapse the list again. With 20 matches it is 8; with 12 or fewer it is zero or
  // negative, and no button appears.
  const hidden = offered.length - SHOWN_FAVORITES;

  // The length tells whether the id was present. From [a, b], toggling b leaves [a], which is
  // shorter and is used as it is. Toggling c leaves two entries, so c is appended.
  function toggle(id: string) {
    const others = favoriteIds.filter((favorite) => favorite !== id);
    onChange({
      ...preference,
      favoriteIds: others.length < favoriteIds.length ? others : [...favoriteIds, id],
    });
  }

  // The first group lists chosen favorites in catalog order, whatever the search says; the second
  // offers the rest. Both use the same toggle, so a press moves a chip from one group to the
  // other. An end of undefined makes slice return the full list.
  return (
    <>
      <ChipGroup
        title={t('settings.sportsMatchday.dynamic.favorites', { sport })}
        choices={catalog.filter(({ id }) => favoriteIds.includes(id)).map(toChip)}
        values={favoriteIds}
        onToggle={toggle}
      />
      <SearchField
        placeholder={t('settings.sportsMatchday.dynamic.search', { sport })}
        accessibilityLabel={t('settings.sportsMatchday.dynamic.search', { sport })}
        value={query}
        onChangeText={setQuery}
        autoCapitalize="none"
        autoCorrect={false}
      />
      <ChipGroup
        label={t('settings.sportsMatchday.dynamic.favorites', { sport })}
        choices={offered.slice(0, showsAll ? undefined : SHOWN_FAVORITES).map(toChip)}
        values={favoriteIds}
        onToggle={toggle}
      />
      {hidden > 0 && (
        <GhostButton
          label={
            showsAll
              ? t('settings.sportsMatchday.dynamic.showFewerFavorites')
              : t('settings.sportsMatchday.dynamic.showAllFavorites', { count: hidden })
          }
          onPress={() => setShowsAll(!showsAll)}
          testID={`sports-detail-${sportId}-toggle-all`}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, paddingBottom: 12 },
});
