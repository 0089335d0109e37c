import { trimToNull } from '@/core/text/trim';
import { isOneOf, readArray, readRecord, readString } from '@/core/values/read';

import {
  isSceneStatusAudience,
  isSceneStatusIntent,
  type SceneStatus,
  type VisibleSceneStatus,
} from './sceneStatus';

const readWords = (value: unknown) => (trimToNull(value) ? readString(value) : null);
const readTags = (value: unknown) => readArray(value).filter((tag) => typeof tag === 'string');

export function mapActiveStatus(answer: unknown): SceneStatus | null {
  const { active, intent, audience, genreTags, ...texts } = readRecord(answer);
  const cityKey = readWords(texts.cityKey);
  const cityName = readWords(texts.cityName);
  const startsAt = readWords(texts.startsAt);
  const expiresAt = readWords(texts.expiresAt);
  if (active !== true || !cityKey || !cityName || !startsAt || !expiresAt) return null;
  if (!isSceneStatusIntent(intent) || !isSceneStatusAudience(audience)) return null;
  return { intent, cityKey, cityName, genreTags: readTags(genreTags), audience, startsAt, expiresAt };
}

export function mapVisibleStatus(row: unknown): VisibleSceneStatus | null {
  const { intent, relationship, genreTags, ...texts } = readRecord(row);
  const userId = readWords(texts.userId);
  const cityName = readWords(texts.cityName);
  const expiresAt = readWords(texts.expiresAt);
  if (!userId || !cityName || !expiresAt || !isSceneStatusIntent(intent)) return null;
  if (!isOneOf(relationship, ['mutual', 'follower'])) return null;
  return {
    userId,
    displayName: readWords(texts.displayName) ?? 'Oravine member',
    username: readWords(texts.username),
    avatarUrl: readWords(texts.avatarUrl),
    intent,
    cityName,
    genreTags: readTags(genreTags),
    expiresAt,
    relationship,
  };
}
