import type { MaybeText } from '@/core/text/maybeText';
import { deviceTime } from '@/core/time/clock';

export type MediaObjectPath = { objectPath: string; contentType: string };

type FileType = { extension: string; contentType: string };

const PLAIN_IMAGE_EXTENSIONS = ['png', 'webp', 'gif'];
const IMAGE_EXTENSIONS = [...PLAIN_IMAGE_EXTENSIONS, 'heic'];
const VOICE_TYPES = { caf: 'audio/x-caf', wav: 'audio/wav', aac: 'audio/aac' };

/** A picker's file reference can contain the extension anywhere, so don't check only its end. */
function findExtension(reference: string, extensions: readonly string[]): string | undefined {
  const name = reference.toLowerCase();
  return extensions.find((extension) => name.includes(`.${extension}`));
}

function imageContentType(extension: string): string {
  return extension === 'jpg' ? 'image/jpeg' : `image/${extension}`;
}

export function extensionForMimeType(mimeType?: MaybeText): string {
  return IMAGE_EXTENSIONS.find((extension) => mimeType?.includes(extension)) ?? 'jpg';
}

export function resolveImageType(reference: string, mimeType: MaybeText): FileType {
  const found =
    findExtension(reference, [...IMAGE_EXTENSIONS, 'heif']) ??
    extensionForMimeType(mimeType?.replace('heif', 'heic'));
  const extension = found === 'heif' ? 'heic' : found;
  return { extension, contentType: mimeType?.startsWith('image/') ? mimeType : imageContentType(extension) };
}

/** Don't resize or convert a GIF, because it would lose its animation. */
export function isGif(reference: string, mimeType: MaybeText): boolean {
  return resolveImageType(reference, mimeType).contentType === 'image/gif';
}

function resolveVideoType(reference: string, mimeType: MaybeText): FileType {
  const extension =
    findExtension(reference, ['mov', 'm4v']) ?? (mimeType?.includes('quicktime') ? 'mov' : 'mp4');
  const usualType = extension === 'mov' ? 'video/quicktime' : 'video/mp4';
  return { extension, contentType: mimeType?.startsWith('video/') ? mimeType : usualType };
}

function resolveVoiceType(reference: string): FileType {
  const known = Object.entries(VOICE_TYPES).find(([extension]) => findExtension(reference, [extension]));
  const [extension, contentType] = known ?? ['m4a', 'audio/mp4'];
  return { extension, contentType };
}

export function buildUniqueFileStem(randomLength = 8): string {
  const random = Array.from({ length: randomLength }, () => Math.floor(Math.random() * 36).toString(36));
  return `${deviceTime()}-${random.join('')}`;
}

function buildUniquePath(
  ownerId: string,
  folder: string,
  { extension, contentType }: FileType,
): MediaObjectPath {
  return { objectPath: `${ownerId}/${folder}/${buildUniqueFileStem()}.${extension}`, contentType };
}

export function resolveAvatarObjectPath(
  userId: string,
  fileName: string,
  mimeType?: MaybeText,
): MediaObjectPath {
  const extension = findExtension(fileName, PLAIN_IMAGE_EXTENSIONS) ?? extensionForMimeType(mimeType);
  return {
    objectPath: `${userId}/avatar.${extension}`,
    contentType: mimeType || imageContentType(extension),
  };
}

export function resolveCoverObjectPath(
  userId: string,
  fileName: string,
  mimeType?: MaybeText,
): MediaObjectPath {
  const { contentType } = resolveAvatarObjectPath(userId, fileName, mimeType);
  const extension = PLAIN_IMAGE_EXTENSIONS.find((candidate) => contentType.includes(candidate)) ?? 'jpg';
  return { objectPath: `${userId}/cover.${extension}`, contentType };
}

export function resolveDmImageObjectPath(
  ownerId: string,
  conversationId: string,
  reference: string,
  mimeType?: MaybeText,
): MediaObjectPath {
  return buildUniquePath(ownerId, conversationId, resolveImageType(reference, mimeType));
}

export function resolveDmVoiceObjectPath(
  ownerId: string,
  conversationId: string,
  reference: string,
): MediaObjectPath {
  return buildUniquePath(ownerId, conversationId, resolveVoiceType(reference));
}

export function resolveScopedMediaObjectPath(
  ownerId: string,
  scope: string,
  reference: string,
  mimeType?: MaybeText,
): MediaObjectPath {
  const isVideo =
    findExtension(reference, ['mp4', 'mov', 'm4v']) !== undefined || mimeType?.startsWith('video/');
  return buildUniquePath(
    ownerId,
    scope,
    (isVideo ? resolveVideoType : resolveImageType)(reference, mimeType),
  );
}
