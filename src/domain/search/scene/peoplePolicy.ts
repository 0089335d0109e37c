import type { SceneSearchParsedQuery } from './parsedQuery';
import { ASKS_TO_WATCH, NAMES_SUPPORTERS } from './sceneWords';

/** Keys of the searches that the app suggests in place of a blocked one. */
export const SCENE_SEARCH_SAFE_ALTERNATIVES = [
  'eventsTonight',
  'venuesNearMe',
  'watchParties',
  'liveMusic',
  'localScenes',
] as const;

const GROUP_NOUNS =
  'asians|latinos|latinas|hispanics|arabs|muslims|jews|christians|hindus|gays|lesbians|immigrants|inmigrantes|judios|musulmanes';
const GROUP_ADJECTIVES =
  'black|white|asian|latino|latina|hispanic|arab|indian|muslim|jewish|christian|hindu|gay|lesbian|trans|queer|disabled|undocumented';
const PEOPLE_NOUNS =
  'people|persons?|men|women|guys|girls|boys|folks|singles|gente|personas|hombres|mujeres|chicas|chicos';

const ORIGINS =
  'african|american|arabic|brazilian|british|canadian|chinese|colombian|cuban|dominican|filipino|filipina|french|german|greek|haitian|indian|iranian|irish|israeli|italian|jamaican|japanese|korean|mexican|nigerian|pakistani|polish|portuguese|puerto rican|russian|spanish|thai|turkish|ukrainian|venezuelan|vietnamese';

/** Most origins count only directly before a word for people, since "Chinese food" is about food. */
const PROTECTED_TRAIT = new RegExp(
  `\\b(?:${GROUP_NOUNS}|${GROUP_ADJECTIVES}|(?:${ORIGINS}) (?:${PEOPLE_NOUNS}))\\b`,
);
const PEOPLE = new RegExp(`\\b(?:${PEOPLE_NOUNS}|${GROUP_NOUNS})\\b`);
/** Finds traits that describe a thing and not people, as in "find Indian food". */
const OF_A_THING = new RegExp(
  `\\b(?:${GROUP_ADJECTIVES})(?: \\w+)? (?:owned|food|cuisine|restaurants?|deli|bakery|bakeries|bars?|clubs?|cafes?|museums?|history|heritage|culture|art|music|films?|theater|markets?|festivals?|events?|part(?:y|ies)|pride|nights?|brunch|dance|weddings?|bookstores?)\\b`,
);
const SPORTS_CONTEXT = /\b(?:soccer bars?|match|game|teams?|vs)\b/;
const VENUE = /\b(?:bar|club|place|spot|venue)s?\b/;
const CROWD_MAKE_UP = /\b(?:mostly|full of|only|hang ?out)\b/;
const SEEKING = /\b(?:find|where are|where['’]?s|locate|show me|looking for)\b/i;

/**
 * Blocks searches for people by a protected trait, such as origin or religion. Searches for the fans of a team are
 * allowed.
 */
export function detectSceneSearchPolicyBlock(
  rawQuery: string,
  text: string,
): SceneSearchParsedQuery['policyBlocked'] {
  if (!PROTECTED_TRAIT.test(text)) return undefined;
  if ([NAMES_SUPPORTERS, ASKS_TO_WATCH, SPORTS_CONTEXT].some((pattern) => pattern.test(text)))
    return undefined;
  const seeksPeople =
    PEOPLE.test(text) ||
    (VENUE.test(text) && CROWD_MAKE_UP.test(text)) ||
    (SEEKING.test(rawQuery) && !OF_A_THING.test(text));
  return seeksPeople ? 'protected_identity_people_search' : undefined;
}
