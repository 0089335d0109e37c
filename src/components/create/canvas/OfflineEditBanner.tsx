import { Notice } from '@design/states/Notice';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useConnectivityPhase } from '@/hooks/shell/useConnectivityPhase';

const TONES = { offline: 'warning', reconnecting: 'warning', restored: 'success' } as const;

export function OfflineEditBanner() {
  const { t } = useAppTranslation();
  const { phase, recheck, acknowledge } = useConnectivityPhase();
  if (phase === 'online') return null;
  return (
    <Notice
      tone={TONES[phase]}
      icon={phase === 'restored' ? 'cloud-done-outline' : 'cloud-offline-outline'}
      title={t(`offlineEdit.${phase}.title`)}
      message={t(`offlineEdit.${phase}.body`)}
      actionLabel={phase === 'reconnecting' ? undefined : t(`offlineEdit.${phase}.action`)}
      onAction={phase === 'restored' ? acknowledge : () => void recheck()}
      testID={`offline-edit-banner-${phase}`}
    />
  );
}
