export const Shadows = {
  shadowSheet: { boxShadow: '0 -8px 32px rgba(0, 0, 0, 0.5)' },
  buttonTap: { boxShadow: '0 2px 12px rgba(0, 0, 0, 0.3)' },
} as const;

/** The background of everything that floats on the map. It is dark in both colour schemes. */
export const MAP_PANEL_FILL = 'rgba(12, 14, 18, 0.96)';
