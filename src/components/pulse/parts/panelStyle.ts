import { Colors } from '@design/tokens/colors';

/** The panel style of every card in Pulse. Spread it into a style sheet that is passed to `useEditionStyles`. */
export const PULSE_PANEL = {
  overflow: 'hidden',
  borderRadius: 18,
  borderWidth: 1,
  borderColor: Colors.v3PanelBorder,
  backgroundColor: Colors.v3Panel,
} as const;

/** A panel that shows its content in one row. */
export const PULSE_ROW_PANEL = {
  ...PULSE_PANEL,
  flexDirection: 'row',
  alignItems: 'center',
  gap: 12,
  paddingHorizontal: 14,
  paddingVertical: 12,
} as const;
