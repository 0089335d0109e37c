import type { PostProcessorModule } from 'i18next';

import type { AppLanguage } from './languages';

/** The form of each preposition before a name. Other words before the name stay unchanged. */
type Joined = Readonly<Partial<Record<string, string>>>;
type NameGroup = readonly [names: RegExp, joined: Joined];

/** Names that change the preposition before them: "à" and "Le Cap" become "au Cap". */
const GROUPS: Partial<Record<AppLanguage, readonly NameGroup[]>> = {
  es: [
    [
      /^(Área de la Bahía|Bronx|Mundial|Reino Unido)$/,
      { a: 'al ', de: 'del ', en: 'en el ', para: 'para el ', por: 'por el ' },
    ],
    [
      /^(Bahía de Tampa|RD del Congo)$/,
      { a: 'a la ', de: 'de la ', en: 'en la ', para: 'para la ', por: 'por la ' },
    ],
    [/^(Emiratos Árabes Unidos|Países Bajos)$/, { a: 'a los ', de: 'de los ' }],
  ],
  fr: [
    [
      /^(Brésil|Canada|Cap-Vert|Chili|Ghana|Japon|Le Cap|Maroc|Mexique|Nigeria|Paraguay|Portugal|Pérou|Qatar|Royaume-Uni|Sénégal)$/,
      { à: 'au ', de: 'du ' },
    ],
    [/^(Bronx|Queens)$/, { à: 'dans le ', de: 'du ', pour: 'pour le ', sur: 'sur le ' }],
    [
      /^(Baie de San Francisco|Baie de Tampa|RD Congo)$/,
      { à: 'dans la ', de: 'de la ', pour: 'pour la ', sur: 'sur la ' },
    ],
    [/^Coupe du monde$/, { à: 'à la ', de: 'de la ' }],
    [/^(Pays-Bas|Philippines|Émirats arabes unis|États-Unis)$/, { à: 'aux ', de: 'des ' }],
    [/^(ce|votre) /, { à: 'dans ' }],
    [/^([aeiouàâéèêëîïôœùû]|Haïti$|Honolulu$)/i, { de: 'd’' }],
  ],
  pt: [
    [
      /^(Brasil|Bronx|Canadá|Catar|Chile|Egito|Equador|Haiti|Iraque|Irã|Japão|México|Panamá|Paraguai|Peru|Queens|Reino Unido|Rio de Janeiro|Senegal|Uruguai|Uzbequistão)$/,
      { a: 'ao ', de: 'do ', em: 'no ', para: 'para o ', por: 'pelo ' },
    ],
    [
      /^(Alemanha|Arábia Saudita|Argentina|Argélia|Austrália|Baía de Tampa|Bélgica|Bósnia e Herzegovina|Cidade do Cabo|Cidade do México|Cidade do Panamá|Colômbia|Copa do Mundo|Coreia do Sul|Costa do Marfim|Croácia|Escócia|Espanha|França|Inglaterra|Irlanda|Itália|Jordânia|Nigéria|Noruega|Nova Zelândia|RD do Congo|Suécia|Suíça|Tchéquia|Tunísia|Turquia|África do Sul|Área da Baía|Áustria|Índia)$/,
      { a: 'à ', de: 'da ', em: 'na ', para: 'para a ', por: 'pela ' },
    ],
    [/^(EUA|Emirados Árabes Unidos|Estados Unidos|Países Baixos)$/, { de: 'dos ' }],
    [/^Filipinas$/, { de: 'das ' }],
    [/^est[ae] /, { de: 'd', em: 'n' }],
  ],
};

/**
 * Rules for teams whose names match none of the rules above. French has the same name for the country Panama and its
 * capital, and in Portuguese most clubs are masculine.
 */
const TEAM_GROUPS: typeof GROUPS = {
  fr: [[/^Panama$/, { de: 'du ' }]],
  pt: [
    [
      /^(Atalanta|Fiorentina|Inter Milan|Juventus|LDU Quito|Lazio|Real Sociedad|Roma|Udinese)$/,
      { de: 'da ' },
    ],
    [/^(?!(Cabo Verde|Curaçao|Gana|Marrocos|Portugal)$)./, { de: 'do ' }],
  ],
};

function joinName(text: string, name: string, joined: Joined): string {
  return text.split(` ${name}`).reduce((before, after) => {
    const word = /[^\s(]*$/.exec(before)?.[0] ?? '';
    const preposition = joined[word.toLowerCase()];
    if (!preposition) return `${before} ${name}${after}`;
    const first = preposition.charAt(0);
    const start = word === word.toLowerCase() ? first : first.toUpperCase();
    return before.slice(0, -word.length) + start + preposition.slice(1) + name.replace(/^Le /, '') + after;
  });
}

/**
 * Some languages merge a preposition with the article of the name after it. This processor merges them before each name
 * that is inserted into a text.
 */
export const namesInTexts: PostProcessorModule = {
  type: 'postProcessor',
  name: 'namesInTexts',
  process(text: string, _key, values: Record<string, unknown>, { language }: { language: AppLanguage }) {
    const spoken = (values.lng as AppLanguage | undefined) ?? language;
    const groups = GROUPS[spoken];
    if (!groups || typeof text !== 'string') return text;

    return Object.entries(values).reduce<string>((joinedText, [placeholder, value]) => {
      if (typeof value !== 'string' || !joinedText.includes(` ${value}`)) return joinedText;
      const known = placeholder === 'team' ? [...groups, ...(TEAM_GROUPS[spoken] ?? [])] : groups;
      const [, joined] = known.find(([names]) => names.test(value)) ?? [];
      return joined ? joinName(joinedText, value, joined) : joinedText;
    }, text);
  },
};
