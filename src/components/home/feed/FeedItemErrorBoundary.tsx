import { Component, type ReactNode } from 'react';

import { reportRuntimeError } from '@/core/telemetry/captureError';
import { normalizeUnknownError } from '@/core/telemetry/runtimeError';

interface FeedItemErrorBoundaryProps {
  component: string;
  entityId: string;
  children: ReactNode;
}

interface BoundaryState {
  entityId: string;
  hasFailed: boolean;
}

export class FeedItemErrorBoundary extends Component<FeedItemErrorBoundaryProps, BoundaryState> {
  override state = { entityId: this.props.entityId, hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  /** Lists reuse their rows for other items, so clear the error when the item changes. */
  static getDerivedStateFromProps({ entityId }: FeedItemErrorBoundaryProps, state: BoundaryState) {
    return entityId === state.entityId ? null : { entityId, hasFailed: false };
  }

  override componentDidCatch(error: unknown) {
    const { component, entityId } = this.props;
    const context = {
      feature: 'home',
      source: 'feed-item-error-boundary',
      component,
      entityId,
      entityType: 'event',
    };
    reportRuntimeError(normalizeUnknownError(error, context));
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
