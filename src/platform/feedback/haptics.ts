import { impactAsync, ImpactFeedbackStyle } from 'expo-haptics';

export type HapticStrength = 'light' | 'medium' | 'heavy';

const IMPACT_STYLES: Record<HapticStrength, ImpactFeedbackStyle> = {
  light: ImpactFeedbackStyle.Light,
  medium: ImpactFeedbackStyle.Medium,
  heavy: ImpactFeedbackStyle.Heavy,
};

export function safeImpactHaptic(strength: HapticStrength = 'light'): void {
  impactAsync(IMPACT_STYLES[strength]).catch(() => {});
}
