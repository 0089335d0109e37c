import { AuthButton } from '@design/buttons/AuthButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { AuthStatusScene } from './AuthStatusScene';

type ConfirmAccountSceneProps = { account: string; onConfirm: () => void; onRefuse: () => void };

/** Asks about a link that anybody could have sent, before it signs someone in. */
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
