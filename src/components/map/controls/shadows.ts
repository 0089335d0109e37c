export const Shadows = {
  shadowSheet: { boxShadow: '0 -8px 32px rgba(0, 0, 0, 0.5)' },
  buttonTap: { boxShadow: '0 2px 12px rgba(0, 0, 0, 0.3)' },
} as const;

/** Dark in both colour schemes. */
export const MAP_PANEL_FILL = 'rgba(12, 14, 18, 0.96)';
