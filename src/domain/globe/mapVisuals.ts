/**
 * Holds the map's colours. The dark style takes its water and land from the globe, so they change
 * together.
 */
export const MAP_CANVAS_CHROME = '#050806';

export const MAP_GLOBE_VISUAL = {
  background: '#0e161e',
  water: '#1a3350',
  land: '#2e4054',
  adminLine: 'rgba(155, 250, 208, 0.42)',
} as const;

export const MAP_DARK_STYLE = {
  background: MAP_CANVAS_CHROME,
  street: '#2a3340',
  water: MAP_GLOBE_VISUAL.water,
  land: MAP_GLOBE_VISUAL.land,
  label: '#a1a1aa',
} as const;
