import { OvActionButton } from '@design/buttons/OvActionButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useStartDirectMessage } from '@/hooks/messages/useStartDirectMessage';

type StartMessageButtonProps = {
  recipientUserId: string | null | undefined;
  label?: string;
  tone?: 'accent' | 'secondary';
  /** Leaves it to the backend who may be written to. */
  serverEligible?: boolean;
};

/** Nothing for those who cannot be written to. */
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
  // Keeps its place meanwhile, or it would move what stands below it.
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
