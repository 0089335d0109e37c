import { Component, lazy, type ReactNode, Suspense } from 'react';

import { MESSAGE_LIMIT, scrubTelemetryString } from '@/core/telemetry/scrub';
import {
  registerProfileShareCapture,
  registerPromoterUpdateShareCapture,
} from '@/services/share/cardCapture';
import { useEventShareSheetStore } from '@/stores/share/useEventShareSheetStore';

import { CardCaptureHost } from './CardCaptureHost';
import { ProfileShareCard } from './cards/ProfileShareCard';
import { PromoterUpdateShareCard } from './cards/PromoterUpdateShareCard';

const ShareSheet = lazy(async () => ({ default: (await import('./ShareSheet')).ShareSheet }));

/** A sheet that cannot be loaded or drawn closes, and leaves the screen under it alone. */
class EventShareHostGuard extends Component<{ onError: () => void; children: ReactNode }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown) {
    console.error('[EventShareSheetHost]', scrubTelemetryString(String(error), MESSAGE_LIMIT));
    this.props.onError();
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}

function LazyEventShareSheetHost() {
  const { request, close } = useEventShareSheetStore();
  if (!request) return null;

  return (
    <EventShareHostGuard key={request.entity.entityId} onError={close}>
      <Suspense>
        <ShareSheet request={request} onClosed={close} />
      </Suspense>
    </EventShareHostGuard>
  );
}

/** Mounted once, above all routes. */
export function ShareHosts() {
  return (
    <>
      <LazyEventShareSheetHost />
      <CardCaptureHost register={registerProfileShareCapture} Card={ProfileShareCard} />
      <CardCaptureHost register={registerPromoterUpdateShareCapture} Card={PromoterUpdateShareCard} />
    </>
  );
}
