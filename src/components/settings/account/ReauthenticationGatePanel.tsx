/*
 * Shows the steps for confirming identity while a gate still asks for it, and nothing otherwise.
 * The gate owns all the state: without a code the panel offers to send one or to enter one already
 * received, and with a code it shows the form and a resend button. The screens that start the
 * guarded action render this with the same gate object.
 */
import { GhostButton } from '@design/buttons/GhostButton';
import { PrimaryButton } from '@design/buttons/PrimaryButton';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { AUTH_REAUTHENTICATION_COPY } from '@i18n/copy/auth';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EmailCodeForm } from '@/components/auth/email/EmailCodeForm';
import type { ReauthenticationGate } from '@/hooks/auth/useReauthenticationGate';

export function ReauthenticationGatePanel({ gate }: { gate: ReauthenticationGate }) {
  const { t } = useAppTranslation();
  // The panel disappears as soon as the gate is verified, without the parent having to hide it.
  if (!gate.requiresReauthentication || gate.reauthVerified) return null;

  const copy = AUTH_REAUTHENTICATION_COPY;
  const requirement = t('auth.reauth.requiredBefore', { action: gate.action });
  // The form is keyed by `codesSent`, so when that count changes React mounts a fresh form and
  // digits typed for the earlier code are gone. Resending is blocked during a check as well as
  // during a send.
  return (
    <Card testID="reauthentication-gate-panel">
      <Text role="heading" variant="cardTitle">
        {copy.title}
      </Text>
      <Text variant="supporting" color="v3TextSecondary">
        {gate.hasCode ? copy.sentSubtitle : `${copy.subtitle} ${requirement}`}
      </Text>
      {gate.hasCode ? (
        <>
          <EmailCodeForm
            key={gate.codesSent}
            isVerifying={gate.isVerifying}
            onVerify={gate.verifyCode}
            testID="reauthentication"
          />
          <GhostButton
            label={copy.resendCodeCta}
            disabled={gate.sendingReauth || gate.isVerifying}
            onPress={() => void gate.sendReauthentication()}
          />
        </>
      ) : (
        <>
          <PrimaryButton
            label={copy.primaryCta}
            busy={gate.sendingReauth}
            onPress={() => void gate.sendReauthentication()}
            testID="reauthentication-send"
          />
          <GhostButton
            label={t('auth.reauth.haveCode')}
            disabled={gate.sendingReauth}
            onPress={gate.enterCode}
            testID="reauthentication-have-code"
          />
        </>
      )}
    </Card>
  );
}
