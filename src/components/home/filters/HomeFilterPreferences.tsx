import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import { applyPreset, type DiscoveryPreset } from '@/domain/home/filters/discoveryPresets';
import { HEADER_QUICK_FILTER_OPTIONS } from '@/domain/home/filters/filterOptions';
import { describeFilterSelection, NO_FILTER_SELECTION } from '@/domain/home/filters/filterSelection';
import {
  eligibleDefaultHomeViews,
  HOME_VIEW_LABEL_KEYS,
  normalizeEligibleDefaultHomeView,
} from '@/domain/home/homeViews';
import { useDiscoveryPreferences } from '@/hooks/home/filters/useDiscoveryPreferences';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';
import { useMatchday } from '@/hooks/sports/useMatchday';
import { showAppAlert } from '@/platform/feedback/alerts';

import { HOME_VIEW_PAGES } from '../frame/homeViewPages';
import { FilterSection } from './FilterSection';
import { PresetNameDialog } from './PresetNameDialog';

export function HomeFilterPreferences() {
  const { t } = useAppTranslation();
  const filter = useHomeFilter();
  const { matchdayOffered } = useMatchday();
  const { preferences, setDefaults, savePreset, renamePreset, deletePreset } = useDiscoveryPreferences();
  const [naming, setNaming] = useState<DiscoveryPreset | 'new' | null>(null);
  if (!preferences) return null;

  const summary = joinLine(...describeFilterSelection(filter, t));
  const views = eligibleDefaultHomeViews(matchdayOffered).filter((view) => HOME_VIEW_PAGES[view]);

  const offerActions = (preset: DiscoveryPreset) =>
    showAppAlert(preset.name, undefined, [
      { text: t('home.presets.rename'), onPress: () => setNaming(preset) },
      { text: t('common.delete'), style: 'destructive', onPress: () => deletePreset(preset.id) },
      { text: t('common.cancel'), style: 'cancel' },
    ]);

  function renderPreset(preset: DiscoveryPreset) {
    const { id, name } = preset;
    const isDefault = id === preferences?.defaultPresetId;
    const choices = describeFilterSelection(applyPreset(preset, NO_FILTER_SELECTION.activeFilters), t);
    return (
      <ListRow
        key={id}
        icon="bookmark-outline"
        title={name}
        subtitle={joinLine(isDefault ? t('home.presets.default') : null, ...choices)}
        onPress={() => filter.setSelection(applyPreset(preset, filter.activeFilters))}
        action={
          <View style={styles.actions}>
            <IconButton
              icon={isDefault ? 'star' : 'star-outline'}
              accessibilityLabel={t(isDefault ? 'home.presets.clearDefault' : 'home.presets.makeDefault', {
                name,
              })}
              variant="plain"
              color={isDefault ? 'v3Accent' : 'v3TextSecondary'}
              onPress={() => setDefaults({ defaultPresetId: isDefault ? null : id })}
            />
            <IconButton
              icon="ellipsis-horizontal"
              accessibilityLabel={t('home.presets.options', { name })}
              variant="plain"
              onPress={() => offerActions(preset)}
            />
          </View>
        }
      />
    );
  }

  return (
    <View style={styles.panel} testID="home-filter-preferences">
      <View>
        {preferences.presets.map(renderPreset)}
        <ListRow
          icon="add-circle-outline"
          title={t('home.presets.saveCurrent')}
          subtitle={summary || t('home.presets.chooseFirst')}
          onPress={summary ? () => setNaming('new') : undefined}
        />
      </View>
      <FilterSection
        section={{
          key: 'default-time',
          title: t('home.presets.defaultTime'),
          mode: 'chips',
          options: HEADER_QUICK_FILTER_OPTIONS.map(({ key, labelKey }) => ({ key, label: t(labelKey) })),
          selectedKeys: [preferences.defaultDiscoveryQuickFilter ?? 'all'],
          onToggle: (key) =>
            setDefaults({
              defaultDiscoveryQuickFilter:
                HEADER_QUICK_FILTER_OPTIONS.find((option) => option.key === key)?.filterKey ?? null,
            }),
        }}
      />
      {views.length > 1 && (
        <FilterSection
          section={{
            key: 'default-view',
            title: t('home.presets.defaultView'),
            mode: 'chips',
            options: views.map((key) => ({ key, label: t(HOME_VIEW_LABEL_KEYS[key]) })),
            selectedKeys: [normalizeEligibleDefaultHomeView(preferences.defaultHomeView, matchdayOffered)],
            onToggle: (key) =>
              setDefaults({ defaultHomeView: normalizeEligibleDefaultHomeView(key, matchdayOffered) }),
          }}
        />
      )}
      {naming && (
        <PresetNameDialog
          title={t(naming === 'new' ? 'home.presets.saveCurrent' : 'home.presets.rename')}
          initialName={naming === 'new' ? summary : naming.name}
          onSave={(name) => (naming === 'new' ? savePreset(name, filter) : renamePreset(naming.id, name))}
          onClose={() => setNaming(null)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 20, marginTop: -12 },
  actions: { flexDirection: 'row' },
});
