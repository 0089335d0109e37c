export type HomeView = 'events' | 'map' | 'following' | 'world_cup';

/** "global" is the globe, "local" the city's map. */
export type HomeMapScope = 'global' | 'local';
