import type { PostProcessorModule } from 'i18next';

/** These ranges have the letters of Arabic, Hebrew and their relatives. */
const STARTS_FROM_RIGHT = /^[^\p{L}]*[\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFC].*[A-Za-z]/u;
const LEFT_TO_RIGHT_MARK = '\u200E';

/**
 * Returns an invisible character to put before a sentence that starts with an Arabic or Hebrew name. The first letter
 * decides the direction of a text. So "… joined Jazz Night" would be drawn as "joined Jazz Night …".
 */
export const directionMark = (text: string) => (STARTS_FROM_RIGHT.test(text) ? LEFT_TO_RIGHT_MARK : '');

export const readingDirection: PostProcessorModule = {
  type: 'postProcessor',
  name: 'readingDirection',
  process: (text: string) => (typeof text === 'string' ? directionMark(text) + text : text),
};
