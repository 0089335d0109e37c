// All in folded form: lower case, no accents.

export const CULINARY_FESTIVAL_PATTERN = /\b(?:festivals?|festivales|festivais|fests?|ferias?|fairs?)\b/;
export const FESTIVAL_FOOD_PHRASE = /^(?:gastronomi(?:c|co|ca|que)s?|culinari[oa]s?|food and drink)$/;

export const CULINARY_SUBTYPE_PATTERN =
  /\b(?:food|culinary|tasting|dining|dinner|brunch|cooking|gastronom\w+)\b/;
export const CULINARY_TITLE_PATTERN =
  /\b(?:fest(?:ival)?|feria|fair|tasting|cata|crawl|tour|market|mercado|pop up|brunch|dinner|cena|workshop|class|tuesday)\b/;
export const FOOD_TITLE_PATTERN =
  /\b(?:food|comida|taste|tacos?|bbq|pizza|seafood|culinar\w+|gastronom\w+)\b/;

export interface CulinaryIntentWords {
  /** Words in a query that ask for this kind of food or place. */
  heads: readonly string[];
  /** Words that may follow one of the `heads`. */
  specialties?: readonly string[];
  /** Matches the text of events about this kind of food. */
  eventPattern: RegExp;
}

interface CuisineWords extends CulinaryIntentWords {
  venueTerms: readonly string[];
  typeWords: readonly string[];
  /** A place without a known type matches if its name contains one of these words. */
  nameWords: readonly string[];
}

// prettier-ignore
export const CUISINES = {
  tacos: {
    heads: ['tacos', 'taco', 'taqueria', 'taquerias', 'quesadillas', 'burritos', 'birria', 'carnitas'], specialties: ['al pastor', 'pastor', 'birria', 'carnitas', 'barbacoa', 'pescado', 'canasta'],
    venueTerms: ['taco', 'tacos', 'taqueria'], typeWords: ['taqueria'], nameWords: ['taqueria', 'taquerias'],
    eventPattern: /\b(?:tacos?|taquerias?|taquiza)\b/,
  },
  coffee: {
    heads: ['coffee', 'coffee shop', 'coffee shops', 'cafe', 'cafes', 'cafeteria', 'cafeterias'], specialties: ['especialidad', 'olla', 'espresso', 'cold brew'],
    venueTerms: ['coffee', 'cafe', 'espresso', 'roasters'], typeWords: ['cafe', 'cafeteria', 'coffee'], nameWords: ['cafe', 'cafeteria', 'coffee'],
    eventPattern: /\b(?:coffee|cafe|espresso|barista|latte)\b/,
  },
  seafood: {
    heads: ['seafood', 'mariscos', 'marisqueria', 'marisquerias', 'fruits de mer', 'frutos do mar'], specialties: ['ceviche', 'aguachile', 'oysters', 'boil'],
    venueTerms: ['seafood', 'mariscos', 'oyster', 'ceviche'], typeWords: ['seafood restaurant', 'marisqueria'], nameWords: ['marisqueria', 'marisquerias', 'mariscos', 'seafood restaurant'],
    eventPattern: /\b(?:seafood|mariscos|oysters?|ceviche|lobster|crawfish)\b/,
  },
} satisfies Record<string, CuisineWords>;

// prettier-ignore
export const VENUE_CATEGORIES = {
  bakery: { heads: ['bakery', 'bakeries', 'panaderia', 'panaderias', 'boulangerie', 'boulangeries', 'patisserie', 'patisseries', 'padaria', 'padarias'], types: ['bakery'], eventPattern: /\b(?:bakery|baking|pastry|panaderia)\b/ },
  dessert: { heads: ['dessert', 'desserts', 'postres', 'ice cream', 'gelato', 'helado', 'helados', 'heladeria', 'heladerias', 'glace', 'glaces', 'glacier', 'sobremesa', 'sobremesas', 'sorvete', 'sorveteria'], types: ['dessert_shop'], eventPattern: /\b(?:desserts?|postres|ice cream|gelato)\b/ },
  steakhouse: { heads: ['steakhouse', 'steakhouses', 'parrilla'], types: ['steakhouse'], eventPattern: /\b(?:steak(?:house)?|asado|parrilla)\b/ },
  food_market: { heads: ['food hall', 'food halls', 'food market', 'street food', 'food truck', 'food trucks', 'comida callejera', 'mercado de comida', 'mercados de comida', 'mercado gastronomico', 'comida de rua', 'feira de comida', 'feiras de comida', 'feira gastronomica', 'marche gourmand', 'marches gourmands', 'halles gourmandes', 'cuisine de rue'], types: ['food_hall', 'food_market', 'street_food'], eventPattern: /\b(?:food (?:hall|market|trucks?)|street food|night market)\b/ },
} satisfies Record<string, CulinaryIntentWords & { types: readonly string[] }>;

/** Cuisines of places. A query is compared with `aliases`, a place with `venueTerms` and an event with `dishes`. */
// prettier-ignore
export const PLACE_STYLES = [
  { id: 'spanish', aliases: ['spanish', 'espanol', 'espanola', 'espanoles', 'espagnol', 'espagnole', 'espanhol', 'espanhola', 'tapas'], venueTerms: ['spanish', 'tapas', 'paella', 'basque'], dishes: ['tapas', 'paella'] },
  { id: 'mexican', aliases: ['mexican', 'mexicano', 'mexicana', 'mexicain', 'mexicaine'], venueTerms: ['mexican', 'taqueria', 'cantina', 'mezcaleria'], dishes: ['tacos', 'tamales', 'mezcal'] },
  { id: 'italian', aliases: ['italian', 'italiano', 'italiana', 'italien', 'italienne'], venueTerms: ['italian', 'trattoria', 'osteria', 'pizzeria'], dishes: ['pizza', 'pasta'] },
  { id: 'japanese', aliases: ['japanese', 'japones', 'japonesa', 'japonais', 'japonaise', 'sushi'], venueTerms: ['japanese', 'sushi', 'izakaya', 'ramen'], dishes: ['ramen', 'sushi'] },
  { id: 'brazilian', aliases: ['brazilian', 'brasileno', 'brasileiro', 'brasileira', 'bresilien', 'bresilienne'], venueTerms: ['brazilian', 'churrascaria', 'boteco'], dishes: ['churrasco', 'feijoada'] },
  { id: 'peruvian', aliases: ['peruvian', 'peruano', 'peruana', 'peruvien', 'peruvienne'], venueTerms: ['peruvian', 'cevicheria', 'pisco'], dishes: ['ceviche'] },
  { id: 'colombian', aliases: ['colombian', 'colombiano', 'colombiana', 'colombien', 'colombienne'], venueTerms: ['colombian', 'arepa'], dishes: ['arepas'] },
  { id: 'french', aliases: ['french', 'frances', 'francesa', 'francais', 'francaise'], venueTerms: ['french', 'brasserie', 'creperie'], dishes: ['crepes', 'fondue'] },
  { id: 'irish', aliases: ['irish', 'irlandes', 'irlandais', 'irlandaise', 'irlandesa'], venueTerms: ['irish'], dishes: [] },
];
