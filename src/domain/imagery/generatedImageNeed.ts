import { isMissingOrPlaceholderImageUrl } from './imageUsability';

type ImageColumns = Partial<Record<'image_url' | 'image_source' | 'image_status', string | null>>;

function needsGeneratedImage(row: ImageColumns, isMarkedAsStandIn: boolean): boolean {
  if (isMissingOrPlaceholderImageUrl(row.image_url)) return true;
  // A generated picture is marked as a stand-in too, and would otherwise be generated again and again.
  if (row.image_source === 'ai_generated') return false;
  return isMarkedAsStandIn || row.image_source === 'category_fallback' || row.image_status === 'fallback';
}

export function eventRowNeedsAiImage(row: ImageColumns & { image_is_fallback?: boolean | null }): boolean {
  return needsGeneratedImage(row, row.image_is_fallback === true);
}

export function placeRowNeedsAiImage(row: ImageColumns): boolean {
  return needsGeneratedImage(row, row.image_status === 'missing');
}
