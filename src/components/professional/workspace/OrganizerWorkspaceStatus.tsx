import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

interface OrganizerWorkspaceStatusProps {
  status: 'checking' | 'denied' | 'unavailable';
  onRetry: () => void;
  onContinuePersonal: () => void;
}

export function OrganizerWorkspaceStatus({
  status,
  onRetry,
  onContinuePersonal,
}: OrganizerWorkspaceStatusProps) {
  const { t } = useAppTranslation();
  if (status === 'checking')
    return (
      <Screen scroll={false} testID="workspace-checking">
        <LoadingState variant="spinner" label={t('professionalHome.checking')} />
      </Screen>
    );

  const isUnavailable = status === 'unavailable';
  const copy = isUnavailable ? 'verifyError' : 'accessChanged';
  const personal = { label: t('professionalHome.continuePersonal'), onPress: onContinuePersonal };
  return (
    <Screen testID={`workspace-${status}`}>
      <EmptyState
        variant="card"
        icon={isUnavailable ? 'cloud-offline-outline' : 'lock-closed-outline'}
        title={t(`professionalHome.${copy}.title`)}
        body={t(`professionalHome.${copy}.body`)}
        actionLabel={isUnavailable ? t('common.tryAgain') : personal.label}
        onAction={isUnavailable ? onRetry : personal.onPress}
        secondaryActionLabel={isUnavailable ? personal.label : undefined}
        onSecondaryAction={isUnavailable ? personal.onPress : undefined}
      />
    </Screen>
  );
}
