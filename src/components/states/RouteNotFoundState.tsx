import { useAppTranslation } from '@i18n/useAppTranslation';

import { ResourceNotFoundState } from './ResourceNotFoundState';

interface RouteNotFoundStateProps {
  title?: string;
  message?: string;
  backLabel?: string;
  onBack?: () => void;
  testID?: string;
}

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
