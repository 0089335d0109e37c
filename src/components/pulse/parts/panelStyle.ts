import { Colors } from '@design/tokens/colors';

/** Spread this into a style sheet that is passed to `useEditionStyles`. */
export const PULSE_PANEL = {
  overflow: 'hidden',
  borderRadius: 18,
  borderWidth: 1,
  borderColor: Colors.v3PanelBorder,
  backgroundColor: Colors.v3Panel,
} as const;

export const PULSE_ROW_PANEL = {
  ...PULSE_PANEL,
  flexDirection: 'row',
  alignItems: 'center',
  gap: 12,
  paddingHorizontal: 14,
  paddingVertical: 12,
} as const;
