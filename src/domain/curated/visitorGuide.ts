/*
 * Holds a fixed visitor guide to Mexico City and filters it by category and neighbourhood. Names
 * and addresses are stored as plain text, while descriptions and dates are translation keys that
 * whoever displays an item must resolve. The data is part of the program, so a changed address or
 * link needs a change here. The lookup reads the list and never alters it.
 */
import type { TranslationKey } from '@i18n/translationKey';

/**
 * The constant tuple is the single source for the categories: the type below is derived from it,
 * so a category added here becomes valid for items at once. It still yields no results until an
 * item uses it.
 */
export const GUIDE_CATEGORIES = [
  'workspace',
  'fitness',
  'food',
  'experience',
  'nightlife',
  'calendar',
] as const;
export type GuideCategory = (typeof GUIDE_CATEGORIES)[number];

/**
 * One entry of the guide. The optional fields matter to the lookup and the display: an entry
 * without a neighbourhood is found only when no neighbourhood is asked for.
 */
export type CdmxGuideItem = {
  /**
   * In the entries below, the id is also the last part of descriptionKey, and of dateKey where
   * there is one. Change them together with the translations.
   */
  id: string;
  category: GuideCategory;
  /**
   * Shown as written in Spanish, since it isn't a translation key.
   */
  name: string;
  location: string;
  /**
   * Short ids without the city's suffix, the same form that the guide directory produces. Leave it
   * out for places beyond these four neighbourhoods, such as Bosque de Chapultepec, and for events
   * held across the city.
   */
  neighborhoodId?: 'roma-norte' | 'condesa' | 'coyoacan' | 'centro-historico';
  /**
   * Set on the calendar entries, which are yearly occasions and not places to visit on any day.
   */
  isObservance?: boolean;
  sourceUrl: string;
  /**
   * The type accepts only known translation keys, so a misspelt key fails the type check.
   */
  descriptionKey: TranslationKey;
  /**
   * Used by the calendar entries. The date is a translated text and not a timestamp, so it can't
   * be used for sorting or for hiding past occasions.
   */
  dateKey?: TranslationKey;
};

/**
 * The shared source for entries without a website of their own here, such as parks, squares and
 * the calendar entries.
 */
const CITY_GUIDE = 'https://mexicocity.cdmx.gob.mx';

/**
 * Order matters, because the lookup keeps it: within a category, earlier entries are returned
 * first. Entries are grouped in the order of GUIDE_CATEGORIES, which makes gaps easy to spot, but
 * the lookup doesn't depend on that grouping.
 */
export const CDMX_VISITOR_GUIDE: readonly CdmxGuideItem[] = [
  {
    id: 'pendulo-roma',
    category: 'workspace',
    name: 'Cafebrería El Péndulo',
    location: 'Álvaro Obregón 86, Roma Norte',
    neighborhoodId: 'roma-norte',
    sourceUrl: 'https://pendulo.com',
    descriptionKey: 'cdmxGuide.items.pendulo-roma',
  },
  {
    id: 'casa-universitaria-del-libro',
    category: 'workspace',
    name: 'Casa Universitaria del Libro',
    location: 'Orizaba 24, Roma Norte',
    neighborhoodId: 'roma-norte',
    sourceUrl: 'https://casul.unam.mx',
    descriptionKey: 'cdmxGuide.items.casa-universitaria-del-libro',
  },
  {
    id: 'biblioteca-vasconcelos',
    category: 'workspace',
    name: 'Biblioteca Vasconcelos',
    location: 'Buenavista',
    sourceUrl: 'https://bibliotecavasconcelos.gob.mx',
    descriptionKey: 'cdmxGuide.items.biblioteca-vasconcelos',
  },
  {
    id: 'parque-mexico',
    category: 'fitness',
    name: 'Parque México',
    location: 'Avenida México, Condesa',
    neighborhoodId: 'condesa',
    sourceUrl: CITY_GUIDE,
    descriptionKey: 'cdmxGuide.items.parque-mexico',
  },
  {
    id: 'parque-espana',
    category: 'fitness',
    name: 'Parque España',
    location: 'Avenida Nuevo León, Condesa',
    neighborhoodId: 'condesa',
    sourceUrl: CITY_GUIDE,
    descriptionKey: 'cdmxGuide.items.parque-espana',
  },
  {
    id: 'bosque-de-chapultepec',
    category: 'fitness',
    name: 'Bosque de Chapultepec',
    location: 'Paseo de la Reforma',
    sourceUrl: CITY_GUIDE,
    descriptionKey: 'cdmxGuide.items.bosque-de-chapultepec',
  },
  {
    id: 'mercado-roma',
    category: 'food',
    name: 'Mercado Roma',
    location: 'Querétaro 225, Roma Norte',
    neighborhoodId: 'roma-norte',
    sourceUrl: 'https://mercadoroma.com',
    descriptionKey: 'cdmxGuide.items.mercado-roma',
  },
  {
    id: 'rosetta',
    category: 'food',
    name: 'Rosetta',
    location: 'Colima 166, Roma Norte',
    neighborhoodId: 'roma-norte',
    sourceUrl: 'https://rosetta.com.mx',
    descriptionKey: 'cdmxGuide.items.rosetta',
  },
  {
    id: 'contramar',
    category: 'food',
    name: 'Contramar',
    location: 'Durango 200, Roma Norte',
    neighborhoodId: 'roma-norte',
    sourceUrl: 'https://contramar.com.mx',
    descriptionKey: 'cdmxGuide.items.contramar',
  },
  {
    id: 'maximo-bistrot',
    category: 'food',
    name: 'Máximo Bistrot',
    location: 'Álvaro Obregón 65 Bis, Roma Norte',
    neighborhoodId: 'roma-norte',
    sourceUrl: 'https://maximobistrot.com.mx',
    descriptionKey: 'cdmxGuide.items.maximo-bistrot',
  },
  {
    id: 'casa-lamm',
    category: 'experience',
    name: 'Casa Lamm',
    location: 'Álvaro Obregón 99, Roma Norte',
    neighborhoodId: 'roma-norte',
    sourceUrl: 'https://casalamm.com.mx',
    descriptionKey: 'cdmxGuide.items.casa-lamm',
  },
  {
    id: 'museo-del-objeto',
    category: 'experience',
    name: 'Museo del Objeto del Objeto',
    location: 'Colima 145, Roma Norte',
    neighborhoodId: 'roma-norte',
    sourceUrl: 'https://elmodo.mx',
    descriptionKey: 'cdmxGuide.items.museo-del-objeto',
  },
  {
    id: 'plaza-rio-de-janeiro',
    category: 'experience',
    name: 'Plaza Río de Janeiro',
    location: 'Orizaba y Durango, Roma Norte',
    neighborhoodId: 'roma-norte',
    sourceUrl: CITY_GUIDE,
    descriptionKey: 'cdmxGuide.items.plaza-rio-de-janeiro',
  },
  {
    id: 'plaza-luis-cabrera',
    category: 'experience',
    name: 'Plaza Luis Cabrera',
    location: 'Orizaba y Guanajuato, Roma Norte',
    neighborhoodId: 'roma-norte',
    sourceUrl: CITY_GUIDE,
    descriptionKey: 'cdmxGuide.items.plaza-luis-cabrera',
  },
  {
    id: 'fuente-de-cibeles',
    category: 'experience',
    name: 'Fuente de Cibeles',
    location: 'Plaza Villa de Madrid, Roma Norte',
    neighborhoodId: 'roma-norte',
    sourceUrl: CITY_GUIDE,
    descriptionKey: 'cdmxGuide.items.fuente-de-cibeles',
  },
  {
    id: 'avenida-alvaro-obregon',
    category: 'experience',
    name: 'Avenida Álvaro Obregón',
    location: 'Roma Norte',
    neighborhoodId: 'roma-norte',
    sourceUrl: CITY_GUIDE,
    descriptionKey: 'cdmxGuide.items.avenida-alvaro-obregon',
  },
  {
    id: 'museo-frida-kahlo',
    category: 'experience',
    name: 'Museo Frida Kahlo',
    location: 'Londres 247, Coyoacán',
    neighborhoodId: 'coyoacan',
    sourceUrl: 'https://www.museofridakahlo.org.mx',
    descriptionKey: 'cdmxGuide.items.museo-frida-kahlo',
  },
  {
    id: 'jardin-centenario',
    category: 'experience',
    name: 'Jardín Centenario',
    location: 'Centro de Coyoacán',
    neighborhoodId: 'coyoacan',
    sourceUrl: CITY_GUIDE,
    descriptionKey: 'cdmxGuide.items.jardin-centenario',
  },
  {
    id: 'palacio-de-bellas-artes',
    category: 'experience',
    name: 'Palacio de Bellas Artes',
    location: 'Avenida Juárez, Centro Histórico',
    neighborhoodId: 'centro-historico',
    sourceUrl: 'https://inba.gob.mx',
    descriptionKey: 'cdmxGuide.items.palacio-de-bellas-artes',
  },
  {
    id: 'templo-mayor',
    category: 'experience',
    name: 'Museo del Templo Mayor',
    location: 'Seminario 8, Centro Histórico',
    neighborhoodId: 'centro-historico',
    sourceUrl: 'https://www.templomayor.inah.gob.mx',
    descriptionKey: 'cdmxGuide.items.templo-mayor',
  },
  {
    id: 'limantour',
    category: 'nightlife',
    name: 'Licorería Limantour',
    location: 'Álvaro Obregón 106, Roma Norte',
    neighborhoodId: 'roma-norte',
    sourceUrl: 'https://limantour.tv',
    descriptionKey: 'cdmxGuide.items.limantour',
  },
  {
    id: 'mama-rumba',
    category: 'nightlife',
    name: 'Mama Rumba',
    location: 'Querétaro 230, Roma Norte',
    neighborhoodId: 'roma-norte',
    sourceUrl: CITY_GUIDE,
    descriptionKey: 'cdmxGuide.items.mama-rumba',
  },
  {
    id: 'dia-de-muertos',
    category: 'calendar',
    name: 'Día de Muertos',
    location: 'Zócalo y Paseo de la Reforma',
    isObservance: true,
    sourceUrl: CITY_GUIDE,
    descriptionKey: 'cdmxGuide.items.dia-de-muertos',
    dateKey: 'cdmxGuide.dates.dia-de-muertos',
  },
  {
    id: 'grito-de-independencia',
    category: 'calendar',
    name: 'Grito de Independencia',
    location: 'Zócalo',
    isObservance: true,
    sourceUrl: CITY_GUIDE,
    descriptionKey: 'cdmxGuide.items.grito-de-independencia',
    dateKey: 'cdmxGuide.dates.grito-de-independencia',
  },
  {
    id: 'virgen-de-guadalupe',
    category: 'calendar',
    name: 'Día de la Virgen de Guadalupe',
    location: 'Basílica de Guadalupe',
    isObservance: true,
    sourceUrl: CITY_GUIDE,
    descriptionKey: 'cdmxGuide.items.virgen-de-guadalupe',
    dateKey: 'cdmxGuide.dates.virgen-de-guadalupe',
  },
];

/**
 * Without a neighbourhood, the whole category is returned: "fitness" gives three parks. With
 * "condesa" it gives two, because Bosque de Chapultepec has no neighbourhood. For the same reason,
 * "calendar" with any neighbourhood gives an empty list. An unknown neighbourhood id also gives an
 * empty list, not an error. The array is new on each call, but its items are the shared guide
 * entries, so callers shouldn't modify them.
 */
export function getCdmxGuideItems(category: GuideCategory, neighborhoodId?: string | null): CdmxGuideItem[] {
  return CDMX_VISITOR_GUIDE.filter(
    (item) => item.category === category && (!neighborhoodId || item.neighborhoodId === neighborhoodId),
  );
}
