import { ChoiceRail } from '@design/choices/ChoiceRail';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { OfferedComposerMode } from '@/domain/create/composer/composerModes';
import { safeImpactHaptic } from '@/platform/feedback/haptics';

const TEXTS = { scene: 'modeScene', highlight: 'modeHighlight', live: 'modeLive' } as const;

interface CameraComposerModeRailProps {
  modes: readonly OfferedComposerMode[];
  activeMode: OfferedComposerMode;
  disabled: boolean;
  onModeChange: (mode: OfferedComposerMode) => void;
}

export function CameraComposerModeRail({
  modes,
  activeMode,
  disabled,
  onModeChange,
}: CameraComposerModeRailProps) {
  const { t } = useAppTranslation();

  function change(mode: OfferedComposerMode) {
    if (mode === activeMode) return;
    safeImpactHaptic();
    onModeChange(mode);
  }

  return (
    <ChoiceRail
      look="tabs"
      fits
      label={t('create.cameraComposer.highlightFormatLabel')}
      choices={modes.map((mode) => ({
        value: mode,
        label: t(`create.cameraComposer.${TEXTS[mode]}`),
        accessibilityLabel: t(`create.cameraComposer.${TEXTS[mode]}A11y`),
        icon: mode === 'live' ? ('radio-outline' as const) : undefined,
        disabled,
        testID: `camera-composer-mode-${mode}`,
      }))}
      value={activeMode}
      onChange={change}
      testID="camera-composer-mode-rail"
    />
  );
}
