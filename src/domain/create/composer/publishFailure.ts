/*
 * Turns a failed publish into the text that the member sees. The first matching case wins, so the
 * order of the checks matters.
 */
import { CAMERA_COMPOSER_COPY, CREATE_PUBLISH_ERROR_COPY } from '@i18n/copy/create';
import { t } from '@i18n/i18n';

import { containsAny } from '@/core/text/words';

import type { CameraComposerMode } from './composerModes';

const PERMISSION_WORDS = ['policy', 'row-level security', 'permission denied', 'rls'];

export function resolvePulsePublishUserMessage(
  error: { code: string; message: string; userMessage?: string },
  mode: CameraComposerMode,
): string {
  if (error.code === 'NOT_FOUND' && error.userMessage) return error.userMessage;
  // A member who cancels gets no message, so this abort was a timeout.
  if (error.message === 'publish_aborted') return t('create.mediaErrors.uploadIncomplete');
  const text = `${error.message} ${error.userMessage ?? ''}`.toLowerCase();
  // This comes before the error's own text is used below, so that a message about database
  // policies isn't shown to the member.
  if (error.code === 'RLS_DENIED' || containsAny(text, PERMISSION_WORDS)) {
    return t('create.capturedMedia.notPublished');
  }
  // A failed highlight gets this fixed text even if the error has its own message.
  if (mode === 'highlight') return CAMERA_COMPOSER_COPY.couldNotPostHighlight;
  return error.userMessage || CREATE_PUBLISH_ERROR_COPY.publishFailed;
}
