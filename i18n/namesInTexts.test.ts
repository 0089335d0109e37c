import { readTexts } from '../scripts/translations/localeFiles';
import { i18n, initI18n } from './i18n';
import type { AppLanguage } from './languages';

afterEach(() => initI18n('en'));

const say = (text: string, name: string) => i18n.t('unwritten', { defaultValue: text, name });

it.each([
  ['fr', 'À {{name}}, près de {{name}}, pour {{name}}', 'Le Cap', 'Au Cap, près du Cap, pour Le Cap'],
  ['fr', 'à {{name}} et de {{name}}', 'Baie de Tampa', 'dans la Baie de Tampa et de la Baie de Tampa'],
  ['fr', 'à {{name}}, près de {{name}}', 'Orlando', 'à Orlando, près d’Orlando'],
  ['fr', 'à {{name}}, près de {{name}}', 'votre ville', 'dans votre ville, près de votre ville'],
  ['fr', 'Les scènes de {{name}}', 'Le Tran', 'Les scènes de Le Tran'],
  [
    'es',
    'En {{name}}, cerca de {{name}}',
    'Área de la Bahía',
    'En el Área de la Bahía, cerca del Área de la Bahía',
  ],
  ['es', 'fans de {{name}}', 'El Salvador', 'fans de El Salvador'],
  ['pt', 'Em {{name}}, perto de {{name}}', 'Rio de Janeiro', 'No Rio de Janeiro, perto do Rio de Janeiro'],
  ['pt', 'em {{name}}, para {{name}}', 'Cidade do México', 'na Cidade do México, para a Cidade do México'],
  ['pt', 'em {{name}}', 'esta cidade', 'nesta cidade'],
  ['en', 'near {{name}}', 'Orlando', 'near Orlando'],
])('joins prepositions and names (%s: %s)', async (language, text, name, expected) => {
  await initI18n(language);
  expect(say(text, name)).toBe(expected);
});

it.each([
  ['fr', 'Panama, Mexique, Real Madrid', 'du Panama, du Mexique, de Real Madrid'],
  ['pt', 'Portugal, Peru, Flamengo, Roma', 'de Portugal, do Peru, do Flamengo, da Roma'],
])('joins "de" and the names of teams (%s)', async (language, teams, expected) => {
  await initI18n(language);
  const names = teams.split(', ').map((team) => i18n.t('unwritten', { defaultValue: 'de {{team}}', team }));
  expect(names.join(', ')).toBe(expected);
});

it.each<[AppLanguage, string]>([
  [
    'fr',
    'Colombie, France, Nouvelle-Zélande, Corée du Sud, Tchéquie, Bosnie-Herzégovine, Suisse, Turquie, Curaçao, Côte d’Ivoire, Suède, Tunisie, Belgique, Norvège, Jordanie, Croatie, Panama, Singapour',
  ],
  ['pt', 'Marrocos, Curaçao, Cabo Verde, Gana, Singapura'],
])('knows which countries have no article after "de" (%s)', async (language, bare) => {
  await initI18n(language);
  const countries = [...readTexts(language)].flatMap(([key, name]) =>
    key.startsWith('known.country') && key !== 'known.countrySupporterScenes' ? [name] : [],
  );
  expect(countries.filter((name) => say('de {{name}}', name) === `de ${name}`).join(', ')).toBe(bare);
});
