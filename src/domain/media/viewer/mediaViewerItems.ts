import { trimToEmpty, trimToNull, trimToUndefined } from '@/core/text/trim';
import { isOneOf, isRecord, parseJson, readArray } from '@/core/values/read';

export type MediaViewerItem = {
  id: string;
  url: string;
  type: string;
  ownerId?: string;
};

export const isViewerVideo = ({ type }: MediaViewerItem) => isOneOf(type, ['video', 'pulse_clip']);

export function readListPosition(text: string | undefined): number {
  const position = Number.parseInt(text ?? '', 10);
  return position > 0 ? position : 0;
}

export function readMediaViewerItems(text: string | undefined): MediaViewerItem[] {
  return readArray(parseJson(text))
    .filter(isRecord)
    .map(({ id, url, type, ownerId }) => ({
      id: trimToEmpty(id),
      url: trimToEmpty(url),
      type: trimToNull(type) ?? 'photo',
      ownerId: trimToUndefined(ownerId),
    }));
}

export function buildMediaViewerRoute(items: readonly MediaViewerItem[], openedId: string) {
  const index = items.findIndex(({ id }) => id === openedId);
  return {
    pathname: '/modal/media-viewer',
    params: { items: JSON.stringify(items), index: String(index) },
  } as const;
}

export function nameMediaType(type: string): string {
  return type.replace('_', ' ').replace(/\b\w/g, (letter) => letter.toUpperCase());
}
