import { Component, type ErrorInfo, type ReactNode } from 'react';

import { t } from '@i18n/i18n';

import { ScreenErrorState } from '@/components/states/ScreenErrorState';
import { captureError } from '@/core/telemetry/captureError';
import { normalizeUnknownError, type RuntimeError } from '@/core/telemetry/runtimeError';
import { logMapRenderError } from '@/domain/map/pins/pinLog';

type State = { error: RuntimeError | null };

export class MapScreenErrorBoundary extends Component<{ children: ReactNode }, State> {
  override state: State = { error: null };

  static getDerivedStateFromError(error: unknown): State {
    return { error: normalizeUnknownError(error, { feature: 'map', route: '/(tabs)/home/map' }) };
  }

  override componentDidCatch(error: Error, { componentStack }: ErrorInfo) {
    logMapRenderError({ message: error.message, stack: error.stack ?? componentStack });
    captureError(error, { feature: 'map', source: 'map-screen-runtime-boundary' });
  }

  override render() {
    const { error } = this.state;
    if (!error) return this.props.children;
    return (
      <ScreenErrorState
        title={t('errors.mapUnavailable')}
        error={{ userMessage: error.userMessage || t('errors.mapCouldNotLoad') }}
        retryLabel={t('errors.reloadMap')}
        onRetry={() => this.setState({ error: null })}
      />
    );
  }
}
