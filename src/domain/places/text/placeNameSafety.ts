import { foldWords } from '@/core/text/fold';
import { trimToEmpty } from '@/core/text/trim';

// These lists contain folded names. Each entry matches only a whole name, so "Restaurante" is generic, but "Restaurante
// Pujol" is not.

// prettier-ignore
const PLACEHOLDERS = [
  'unknown', 'untitled', 'unnamed', 'no name', 'tba', 'tbd', 'to be announced', 'to be confirmed',
  'desconocido', 'sin nombre', 'sin titulo', 'por confirmar', 'por definir', 'por anunciar',
  'inconnu', 'sans nom', 'sans titre', 'a confirmer', 'a determiner',
  'desconhecido', 'sem nome', 'sem titulo', 'a confirmar', 'a definir',
];

// prettier-ignore
const GENERIC_PLACE_NAMES = new Set([
  ...PLACEHOLDERS,
  'venue', 'event venue', 'unknown venue', 'location', 'place', 'restaurant', 'sports bar', 'watch spot', 'online', 'venue tba', 'venue tbd', 'various locations',
  'lugar', 'ubicacion', 'recinto', 'restaurante', 'bar deportivo', 'en linea', 'lugar por confirmar', 'varios lugares',
  'lieu', 'emplacement', 'salle', 'bar sportif', 'en ligne', 'lieu a confirmer', 'divers lieux',
  'local', 'localizacao', 'bar esportivo', 'local a confirmar', 'varios locais',
]);

// prettier-ignore
const GENERIC_EVENT_TITLES = new Set([
  ...PLACEHOLDERS,
  'event', 'new event', 'untitled event', 'test',
  'evento', 'nuevo evento', 'evento sin titulo', 'prueba', 'evento de prueba',
  'evenement', 'nouvel evenement', 'evenement sans titre', 'evenement test',
  'novo evento', 'evento sem titulo', 'teste', 'evento de teste',
]);

const GENERATED_NAME_PATTERNS = [
  /^[0-9a-f]{8}-[0-9a-f]{4}-/i,
  /^(?:venue|place|spot|location|poi|lugar|lieu)[\s_#-]*\d{3,}$/i,
  /^[a-z0-9]+(?:_[a-z0-9]+){2,}$/,
  /^https?:\/\//i,
  /^(?:null|undefined|\[object Object\])$/i,
  /\blorem ipsum\b/i,
];

const TRIAL_EVENT_TITLE = /^(?:test|demo|dummy|mock|sample|placeholder) event\b|^event \d{3,}$/;

export function isGenericPlaceName(name: string): boolean {
  return GENERIC_PLACE_NAMES.has(foldWords(name));
}

export function isSuspiciousGeneratedName(name: string): boolean {
  return GENERATED_NAME_PATTERNS.some((pattern) => pattern.test(name));
}

export function isSuspiciousEventDisplayTitle(value: string | null | undefined): boolean {
  const title = trimToEmpty(value);
  const words = foldWords(title);
  return (
    !/[\p{L}\p{N}]/u.test(title) ||
    GENERIC_EVENT_TITLES.has(words) ||
    TRIAL_EVENT_TITLE.test(words) ||
    isSuspiciousGeneratedName(title)
  );
}
