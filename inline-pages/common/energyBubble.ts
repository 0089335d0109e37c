import { element } from './elements';
import './energyBubble.css';

export type EnergyBubble = {
  presentation: 'card' | 'compact' | 'dot';
  size: 'sm' | 'md' | 'lg';
  /** "hot" is drawn in purple. */
  pulseLevel: string;
  name: string | null;
  count: string | null;
  unit: string | null;
  icon: string | null;
  ring: 'none' | 'still' | 'pulsing';
  isSelected: boolean;
};

export function createEnergyBubble(bubble: EnergyBubble): HTMLElement {
  const { presentation, size, pulseLevel, name, count, unit, icon, ring, isSelected } = bubble;
  const isDot = presentation === 'dot';
  const root = element(
    'bubble',
    ring !== 'none' && element(`bubble-ring ${ring}`),
    element('bubble-core', !isDot && count, !isDot && unit && element('bubble-unit', unit)),
    !isDot && name && element('bubble-name', icon && `${icon} `, name),
  );
  Object.assign(root.dataset, { presentation, size, pulseLevel, selected: String(isSelected) });
  return root;
}
