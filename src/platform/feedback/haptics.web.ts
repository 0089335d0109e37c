import type { HapticStrength } from './haptics';

const VIBRATION_MS: Record<HapticStrength, number> = { light: 8, medium: 16, heavy: 28 };

export function safeImpactHaptic(strength: HapticStrength = 'light'): void {
  // Browsers log an error for a vibration that comes before the first tap.
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(VIBRATION_MS[strength]);
}
