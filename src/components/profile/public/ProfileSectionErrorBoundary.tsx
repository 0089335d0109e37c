import { Component, type ErrorInfo, type ReactNode } from 'react';

import { Notice } from '@design/states/Notice';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { normalizeUnknownError } from '@/core/telemetry/runtimeError';

interface ProfileSectionErrorBoundaryProps {
  section: string;
  onRetry?: () => void;
  children: ReactNode;
}

function SectionError({ section, onRetry }: { section: string; onRetry?: () => void }) {
  const { t } = useAppTranslation();
  return (
    <Notice
      tone="error"
      title={t('profile.sectionError.title', { section })}
      message={t('profile.sectionError.body')}
      actionLabel={onRetry && t('common.retry')}
      onAction={onRetry}
      testID={`profile-section-error-${section}`}
    />
  );
}

export class ProfileSectionErrorBoundary extends Component<
  ProfileSectionErrorBoundaryProps,
  { hasError: boolean }
> {
  override state = { hasError: false };

  static getDerivedStateFromError() {
    return { hasError: true };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    logFeatureEvent({
      feature: 'profile',
      event: '[PROFILE_SECTION_ERROR]',
      level: 'error',
      data: { section: this.props.section, message: normalizeUnknownError(error).message, componentStack },
    });
  }

  retry = () => {
    this.setState({ hasError: false });
    this.props.onRetry?.();
  };

  override render() {
    const { section, children } = this.props;
    return this.state.hasError ? <SectionError section={section} onRetry={this.retry} /> : children;
  }
}
