import { create } from 'zustand';

import { subscribeToAccountChange } from '@/core/session/sessionStore';
import type { EventShareSurface } from '@/domain/share/eventShare';
import type { ShareEntity, ShareIntent, ShareSource } from '@/domain/share/shareEntity';

export type ShareSheetRequest = {
  entity: ShareEntity;
  source: ShareSource;
  intent: ShareIntent;
  /** Only for events: the event's details, and the message built from them. */
  surface?: EventShareSurface;
  message?: string;
};

type ShareSheetStore = {
  request: ShareSheetRequest | null;
  open: (request: ShareSheetRequest) => void;
  close: () => void;
};

export const useEventShareSheetStore = create<ShareSheetStore>((set) => ({
  request: null,
  open: (request) => set({ request }),
  close: () => set({ request: null }),
}));

subscribeToAccountChange(() => useEventShareSheetStore.getState().close());

export function openCanonicalShareSheet(
  entity: ShareEntity,
  source: ShareSource,
  { intent = 'share' }: { intent?: ShareIntent } = {},
): void {
  useEventShareSheetStore.getState().open({ entity, source, intent });
}
