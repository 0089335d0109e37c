import { AuthButton } from '@design/buttons/AuthButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { AuthStatusScene } from './AuthStatusScene';

type ConfirmAccountSceneProps = { account: string; onConfirm: () => void; onRefuse: () => void };

/** Asks before a link signs the member in, because anybody could have sent that link. */
export function ConfirmAccountScene({ account, onConfirm, onRefuse }: ConfirmAccountSceneProps) {
  const { t } = useAppTranslation();
  return (
    <AuthStatusScene
      icon="person"
      title={t('auth.confirmAccount.title')}
      message={t('auth.confirmAccount.message', { account })}
    >
      <AuthButton label={t('auth.confirmAccount.confirm')} onPress={onConfirm} />
      <AuthButton variant="secondary" label={t('auth.confirmAccount.refuse')} onPress={onRefuse} />
    </AuthStatusScene>
  );
}
