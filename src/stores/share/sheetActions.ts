import type { TranslationKey } from '@i18n/translationKey';

import { delay } from '@/core/async/timeout';
import type { ShareDestinationId } from '@/domain/share/shareDestinations';
import { buildShareCaption, composeSharePayload } from '@/domain/share/shareTexts';
import { mustOpenAtOnce } from '@/platform/links/links';
import { copyPlainHttpsUrl, copyPlainText } from '@/services/share/clipboard';
import { openExternalShareChannel } from '@/services/share/shareChannels';
import { savePngToDevicePhotos, shareLocalImage } from '@/services/share/shareImages';

import type { ShareSheetRequest } from './useEventShareSheetStore';

/** `done` closes the sheet and counts as a share. Otherwise, the sheet stays open. */
export type SheetActionResult = { done?: boolean; toast?: TranslationKey };

/** Gives the member time to read that they must paste the link, before the other app opens. */
const PASTE_HINT_MS = 1200;

const UNAVAILABLE_TOASTS: Partial<Record<ShareDestinationId, TranslationKey>> = {
  whatsapp: 'eventShareSheet.whatsappUnavailable',
  messages: 'eventShareSheet.messagesUnavailable',
};

function afterCopy(copying: Promise<string>, toast: TranslationKey): Promise<SheetActionResult> {
  return copying.then(
    () => ({ done: true, toast }),
    () => ({ toast: 'eventShareSheet.copyFailed' }),
  );
}

export async function sendText(
  { entity, message }: ShareSheetRequest,
  destination: ShareDestinationId,
  showHint: (hint: TranslationKey) => void,
): Promise<SheetActionResult> {
  if (destination === 'copy_link')
    return afterCopy(copyPlainHttpsUrl(entity.canonicalUrl), 'eventShareSheet.linkCopied');
  if (destination === 'copy_caption')
    return afterCopy(copyPlainText(buildShareCaption(entity)), 'eventShareSheet.captionCopied');

  // These apps open without a text, so the member must paste the link there.
  const needsPaste = destination === 'instagram' || destination === 'snapchat' || destination === 'tiktok';
  const hint =
    destination === 'instagram' ? 'eventShareSheet.instagramPasteHint' : 'eventShareSheet.linkCopied';
  const opened = needsPaste ? await afterCopy(copyPlainHttpsUrl(entity.canonicalUrl), hint) : { done: true };
  if (!opened.done) return opened;
  if (needsPaste) {
    showHint(hint);
    if (!mustOpenAtOnce) await delay(PASTE_HINT_MS);
  }

  const outcome = await openExternalShareChannel(
    destination,
    composeSharePayload(entity, destination, message),
  );
  if (outcome === 'opened') return opened;
  if (outcome === 'shared' || outcome === 'dismissed') return { done: outcome === 'shared' };
  return { toast: UNAVAILABLE_TOASTS[destination] ?? 'eventShareSheet.shareUnavailable' };
}

export async function sendImage(
  { entity }: ShareSheetRequest,
  destination: ShareDestinationId,
  uri: string | null,
): Promise<SheetActionResult> {
  if (!uri) return { toast: 'eventShareSheet.captureFailed' };

  const isSaving = destination === 'save_image';
  if (isSaving) {
    const outcome = await savePngToDevicePhotos(uri);
    if (outcome === 'saved') return { done: true, toast: 'eventShareSheet.savedToPhotos' };
    if (outcome === 'permission_denied') return { toast: 'eventShareSheet.photoPermissionDenied' };
    if (outcome === 'failed') return { toast: 'eventShareSheet.shareImageFailed' };
  }

  const outcome = await shareLocalImage(uri, { title: entity.title });
  if (outcome === 'failed') return { toast: 'eventShareSheet.shareImageFailed' };
  if (outcome === 'dismissed') return {};
  return isSaving ? { toast: 'eventShareSheet.chooseSaveFromShareSheet' } : { done: true };
}
