import { Colors } from '@design/tokens/colors';

/** The surface of every card of Pulse. Spread it into a sheet that passes through `useEditionStyles`. */
export const PULSE_PANEL = {
  overflow: 'hidden',
  borderRadius: 18,
  borderWidth: 1,
  borderColor: Colors.v3PanelBorder,
  backgroundColor: Colors.v3Panel,
} as const;

/** A panel of one line of things. */
export const PULSE_ROW_PANEL = {
  ...PULSE_PANEL,
  flexDirection: 'row',
  alignItems: 'center',
  gap: 12,
  paddingHorizontal: 14,
  paddingVertical: 12,
} as const;
