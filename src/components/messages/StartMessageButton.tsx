import { OvActionButton } from '@design/buttons/OvActionButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useStartDirectMessage } from '@/hooks/messages/useStartDirectMessage';

type StartMessageButtonProps = {
  recipientUserId: string | null | undefined;
  label?: string;
  tone?: 'accent' | 'secondary';
  /**
   * By default, the member can write only to people whom they follow or already have a chat with. If true, the backend
   * decides.
   */
  serverEligible?: boolean;
};

export function StartMessageButton({
  recipientUserId,
  label,
  tone = 'accent',
  serverEligible,
}: StartMessageButtonProps) {
  const { t } = useAppTranslation();
  const { canMessageUser, isVerifying, mayTurnOutMessageable, startDirectMessage, startingUserId } =
    useStartDirectMessage();
  if (!recipientUserId) return null;
  const canMessage = canMessageUser(recipientUserId, { serverEligible });
  // While the check is running, keep the button's space, so that the content below doesn't move.
  if (!canMessage && !mayTurnOutMessageable(recipientUserId, { serverEligible })) return null;

  return (
    <OvActionButton
      label={label ?? t('messaging.message')}
      icon="chatbubble-outline"
      tone={tone}
      busy={startingUserId !== null}
      disabled={!canMessage && isVerifying}
      onPress={() => void startDirectMessage(recipientUserId, { serverEligible })}
      testID="start-message-button"
    />
  );
}
