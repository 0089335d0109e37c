import { useAppTranslation } from '@i18n/useAppTranslation';

import { ResourceNotFoundState } from './ResourceNotFoundState';

interface RouteNotFoundStateProps {
  title?: string;
  message?: string;
  backLabel?: string;
  /** Without it, the main button opens the home screen. */
  onBack?: () => void;
  testID?: string;
}

/** Shown by a detail screen if nothing exists for its route parameter. */
export function RouteNotFoundState({
  title,
  message,
  backLabel,
  onBack,
  testID = 'route-not-found-state',
}: RouteNotFoundStateProps) {
  const { t } = useAppTranslation();

  return (
    <ResourceNotFoundState
      eyebrow={t('errors.pageNotFoundEyebrow')}
      title={title ?? t('errors.notAvailableTitle')}
      message={message ?? t('errors.eventUnavailableMessage')}
      homeLabel={onBack && (backLabel ?? t('common.back'))}
      onHome={onBack}
      showBackWhenPossible={!onBack}
      testID={testID}
    />
  );
}
