import { AuthButton } from '@design/buttons/AuthButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useLeaveAccount } from '@/hooks/auth/useLeaveAccount';
import { useProfileRepair } from '@/hooks/auth/useProfileRepair';

import { AuthStatusScene } from './frame/AuthStatusScene';

interface ProfileRepairScreenProps {
  mode?: 'unavailable';
  variant?: 'finishing_profile';
}

export function ProfileRepairScreen({ mode, variant }: ProfileRepairScreenProps) {
  const { t } = useAppTranslation();
  const { errorText, retry } = useProfileRepair(mode);
  const leaveAccount = useLeaveAccount();
  const signOutButton = (
    <AuthButton variant="secondary" label={t('auth.repair.signOut')} onPress={leaveAccount} />
  );

  if (!errorText) {
    return (
      <AuthStatusScene title={t('auth.repair.workingTitle')} message={t('auth.repair.workingBody')}>
        {signOutButton}
      </AuthStatusScene>
    );
  }

  return (
    <AuthStatusScene
      icon="cloud-offline"
      title={t(variant ? 'auth.repair.finishingTitle' : 'auth.repair.failedTitle')}
      message={errorText}
    >
      <AuthButton label={t('common.tryAgain')} onPress={retry} />
      {signOutButton}
    </AuthStatusScene>
  );
}
