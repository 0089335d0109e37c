import { useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  type ShareAnalytics,
  trackEventShareChannel,
  trackEventShareOpened,
} from '@/core/analytics/shareEvents';
import {
  analyticsChannelForDestination,
  type ShareDestinationId,
  type ShareView,
} from '@/domain/share/shareDestinations';
import { captureViewToPng } from '@/services/share/shareImages';
import { markEventShared } from '@/stores/share/eventShareActions';
import { sendImage, sendText, type SheetActionResult } from '@/stores/share/sheetActions';
import type { ShareSheetRequest } from '@/stores/share/useEventShareSheetStore';
import { showToast } from '@/stores/shell/useAppToastStore';

/**
 * How long sharing a link may block the sheet. An iPhone doesn't report when the member leaves the chosen app without
 * sending, so without this limit the sheet would stay blocked.
 */
const LINK_BUSY_MS = 3000;

function describeShare({ entity, surface, source }: ShareSheetRequest): ShareAnalytics {
  return {
    event_id: entity.entityId,
    entity_type: entity.entityType,
    slug: surface?.slug,
    city: entity.city,
    source_screen: source,
  };
}

export function useShareSheet(request: ShareSheetRequest) {
  const { t } = useAppTranslation();
  const cardRef = useRef<View>(null);
  const [view, setView] = useState<ShareView>('link');
  const [isOpen, setOpen] = useState(true);
  const [busyDestination, setBusyDestination] = useState<ShareDestinationId | null>(null);
  /** Unlike a toast, this stays until the member tries again. */
  const [notice, setNotice] = useState<string | null>(null);

  useEffect(() => trackEventShareOpened(describeShare(request)), [request]);

  function selectView(next: ShareView) {
    if (busyDestination) return;
    if (next === 'qr') trackEventShareChannel('qr_viewed', describeShare(request));
    setNotice(null);
    setView(next);
  }

  async function perform(destination: ShareDestinationId): Promise<SheetActionResult> {
    if (view === 'link' || destination === 'copy_link')
      return sendText(request, destination, (hint) => setNotice(t(hint)));
    return sendImage(request, destination, await captureViewToPng(cardRef));
  }

  async function share(destination: ShareDestinationId) {
    if (busyDestination) return;
    setBusyDestination(destination);
    setNotice(null);
    const timer = view === 'link' ? setTimeout(() => setBusyDestination(null), LINK_BUSY_MS) : undefined;

    const { done, toast } = await perform(destination).catch((): SheetActionResult => ({
      toast: 'eventShareSheet.shareUnavailable',
    }));
    clearTimeout(timer);
    if (!done) {
      setBusyDestination(null);
      return setNotice(toast ? t(toast) : null);
    }

    trackEventShareChannel(analyticsChannelForDestination(destination), describeShare(request));
    if (request.surface) markEventShared(request.surface, request.source);
    if (toast) showToast(t(toast));
    setOpen(false);
  }

  return { cardRef, view, selectView, isOpen, dismiss: () => setOpen(false), busyDestination, notice, share };
}
