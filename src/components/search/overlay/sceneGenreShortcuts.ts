import type { TranslationKey } from '@i18n/translationKey';

/** The queries are always in English, because every part of the search understands it. */
export const SCENE_GENRE_SHORTCUTS = [
  { id: 'reggaeton', labelKey: 'sceneSearch.genreShortcuts.reggaeton', query: 'Reggaeton' },
  { id: 'salsa', labelKey: 'sceneSearch.genreShortcuts.salsa', query: 'Salsa' },
  { id: 'bachata', labelKey: 'sceneSearch.genreShortcuts.bachata', query: 'Bachata' },
  { id: 'dembow', labelKey: 'sceneSearch.genreShortcuts.dembow', query: 'Dembow' },
  { id: 'house', labelKey: 'sceneSearch.genreShortcuts.house', query: 'House music' },
  { id: 'techno', labelKey: 'sceneSearch.genreShortcuts.techno', query: 'Techno' },
] as const satisfies readonly { id: string; labelKey: TranslationKey; query: string }[];
