import { buildDestinationOpenCandidates } from '@/domain/share/destinationLinks';
import type { ShareDestinationId } from '@/domain/share/shareDestinations';
import { buildNativeShareContent, isCanonicalShareUrl, isSafeShareText } from '@/domain/share/shareSafety';
import type { DestinationTexts } from '@/domain/share/shareTexts';
import { openUrl } from '@/platform/links/links';
import { presentShareSheet } from '@/platform/sharing/share';
import type { ShareSheetAnswer } from '@/platform/sharing/shareTypes';

export type NativeShareOutcome = ShareSheetAnswer | 'failed';
/** "opened" means that another app was opened. The app cannot tell whether the member shared anything there. */
export type ShareChannelOutcome = NativeShareOutcome | 'opened' | 'unavailable';

export async function presentNativeShare(texts: DestinationTexts): Promise<NativeShareOutcome> {
  try {
    const content = buildNativeShareContent(texts);
    // Some share targets fail when there is a title.
    return await presentShareSheet(content).catch(() => presentShareSheet({ message: content.message }));
  } catch {
    return 'failed';
  }
}

const tryToOpen = (url: string): Promise<boolean> =>
  openUrl(url).then(
    () => true,
    () => false,
  );

export async function openExternalShareChannel(
  destination: ShareDestinationId,
  texts: DestinationTexts,
): Promise<ShareChannelOutcome> {
  if (!isCanonicalShareUrl(texts.url) || !isSafeShareText(texts.message)) return 'failed';

  const candidates = buildDestinationOpenCandidates(destination, texts);
  for (const candidate of candidates) {
    if (await tryToOpen(candidate)) return 'opened';
  }

  const outcome = await presentNativeShare(texts);
  return outcome === 'failed' && candidates.length > 0 ? 'unavailable' : outcome;
}
