/*
 * Mounts the share sheet and the card capture hosts, both loaded lazily. The sheet exists only
 * while the store holds a request, and a guard keeps its render errors from spreading to the
 * routes.
 */
import { Component, type ReactNode } from 'react';

import { OnTopOverlay } from '@design/overlays/overlayTurns';

import { lazyCompanion, lazyScreen } from '@/components/shell/lazyScreen';
import { MESSAGE_LIMIT, scrubTelemetryString } from '@/core/telemetry/scrub';
import { useEventShareSheetStore } from '@/stores/share/useEventShareSheetStore';

const ShareSheet = lazyScreen((screens) => screens.ShareSheet, null);
const CardCaptureHosts = lazyCompanion((screens) => screens.CardCaptureHosts);

class EventShareHostGuard extends Component<{ onError: () => void; children: ReactNode }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  /**
   * Logs a scrubbed message, then calls onError, which here is the store's close.
   */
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

  // Keyed by entity, so sharing a different one mounts a new guard whose hasFailed is false again.
  return (
    <OnTopOverlay key={request.entity.entityId}>
      <EventShareHostGuard onError={close}>
        <ShareSheet request={request} onClosed={close} />
      </EventShareHostGuard>
    </OnTopOverlay>
  );
}

/** Mount this once, above all routes. */
export function ShareHosts() {
  return (
    <>
      <LazyEventShareSheetHost />
      <CardCaptureHosts />
    </>
  );
}
