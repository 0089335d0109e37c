import { useEffect, useState } from 'react';

import { t } from '@i18n/i18n';

import { buildPreset, type DiscoveryPreferences } from '@/domain/home/filters/discoveryPresets';
import type { FilterSelection } from '@/domain/home/filters/filterSelection';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { showAppAlert } from '@/platform/feedback/alerts';
import { createUuid } from '@/platform/identity/crypto';
import { readDiscoveryPreferences, updateDiscoveryPreferences } from '@/services/home/discoveryPreferences';

export function useDiscoveryPreferences() {
  const ownerId = useSessionOwnerId();
  const [held, setHeld] = useState<{ ownerId: typeof ownerId; preferences: DiscoveryPreferences }>();

  useEffect(() => {
    void readDiscoveryPreferences(ownerId).then((preferences) => setHeld({ ownerId, preferences }));
  }, [ownerId]);

  function update(change: (current: DiscoveryPreferences) => Partial<DiscoveryPreferences>) {
    updateDiscoveryPreferences(ownerId, change).then(
      (preferences) => setHeld({ ownerId, preferences }),
      () => showAppAlert(t('home.presets.saveFailed')),
    );
  }

  return {
    preferences: held && held.ownerId === ownerId ? held.preferences : null,
    setDefaults: (defaults: Partial<Omit<DiscoveryPreferences, 'presets'>>) => update(() => defaults),
    savePreset: (name: string, selection: FilterSelection) =>
      update(({ presets }) => ({ presets: [...presets, buildPreset(createUuid(), name, selection)] })),
    renamePreset: (id: string, name: string) =>
      update(({ presets }) => ({
        presets: presets.map((preset) => (preset.id === id ? { ...preset, name } : preset)),
      })),
    deletePreset: (id: string) =>
      update(({ presets, defaultPresetId }) => ({
        presets: presets.filter((preset) => preset.id !== id),
        defaultPresetId: defaultPresetId === id ? null : defaultPresetId,
      })),
  };
}
