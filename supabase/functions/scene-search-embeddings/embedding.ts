/** Each line has words of similar meaning in the app's four languages, without accents and in lower case. */
const MEANINGS = [
  'party parties fiesta fiestas fete fetes soiree festa festas balada',
  'music musica musique concert concerts concierto conciertos show shows',
  'dance dancing baile bailar danse danser danca dancar',
  'food comida nourriture cuisine brunch dinner cena diner jantar almoco',
  'bar bars bares pub pubs cantina taberna',
  'club clubs nightclub discoteca antro boite',
  'rooftop rooftops terraza azotea terrasse toit terraco',
  'game match partido jogo juego',
  'soccer football futbol futebol foot',
  'art arts arte artes museum museo musee museu gallery galeria galerie',
  'beach playa plage praia',
  'free gratis gratuit gratuito gratuita',
  'night noche nuit noite tonight nightlife',
  'family familia famille kids ninos enfants criancas',
  'comedy comedia comedie humor standup',
  'theater theatre teatro obra peca',
  'market mercado marche feria feira',
  'coffee cafe espresso',
  'film cinema cine movie movies pelicula filme',
  'run running carrera corrida course',
  'outdoor outdoors aire exterieur livre park parque parc',
];
const MEANING_OF = new Map(
  MEANINGS.flatMap((words, index) => words.split(' ').map((word) => [word, `=${index}`] as const)),
);
const WEIGHTS = { word: 1, meaning: 0.8, letters: 0.2 };
const DIMENSIONS = 4096;

type Embedding = Map<number, number>;

function hash(feature: string): number {
  let value = 2166136261;
  for (let index = 0; index < feature.length; index += 1)
    value = Math.imul(value ^ feature.charCodeAt(index), 16777619);
  return (value >>> 0) % DIMENSIONS;
}

const fold = (text: string) =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '');

function splitWords(text: string): string[] {
  return fold(text).match(/[\p{L}\p{N}]+/gu) ?? [];
}

function cosine(a: Embedding, b: Embedding): number {
  const length = (embedding: Embedding) => Math.hypot(...embedding.values());
  let product = 0;
  for (const [dimension, value] of a) product += value * (b.get(dimension) ?? 0);
  return product === 0 ? 0 : product / (length(a) * length(b));
}

function countWords(text: string): Map<string, number> {
  const counts = new Map<string, number>();
  for (const word of splitWords(text)) counts.set(word, (counts.get(word) ?? 0) + 1);
  return counts;
}

/** The groups of three letters make misspelled words match. */
function embed(words: Map<string, number>): Embedding {
  const embedding: Embedding = new Map();
  const add = (feature: string, weight: number) => {
    const dimension = hash(feature);
    embedding.set(dimension, (embedding.get(dimension) ?? 0) + weight);
  };
  for (const [word, count] of words) {
    add(word, WEIGHTS.word * count);
    const meaning = MEANING_OF.get(word);
    if (meaning) add(meaning, WEIGHTS.meaning * count);
    const padded = `^${word}$`;
    for (let at = 0; at + 3 <= padded.length; at += 1)
      add(`#${padded.slice(at, at + 3)}`, WEIGHTS.letters * count);
  }
  return embedding;
}

function overlap(a: Map<string, number>, b: Map<string, number>): number {
  const length = (counts: Map<string, number>) => Math.hypot(...counts.values());
  let shared = 0;
  for (const [word, count] of a) shared += count * (b.get(word) ?? 0);
  return shared === 0 ? 0 : shared / (length(a) * length(b));
}

/** The returned function gives a similarity from 0 to 1. */
export function compareWith(query: string): (text: string) => number {
  const words = countWords(query);
  const embedding = embed(words);
  return (text) => {
    const others = countWords(text);
    return Math.min(1, Math.max(overlap(words, others), cosine(embedding, embed(others))));
  };
}
