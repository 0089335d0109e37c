import { useState } from 'react';

import { GhostButton } from '@design/buttons/GhostButton';
import { PrimaryButton } from '@design/buttons/PrimaryButton';
import { TextField } from '@design/forms/TextField';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { AUTH_REAUTHENTICATION_COPY } from '@i18n/copy/auth';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { ReauthenticationGate } from '@/hooks/auth/useReauthenticationGate';

/** Asks for the code from the member's mail, until they have proved who they are. */
export function ReauthenticationGatePanel({ gate }: { gate: ReauthenticationGate }) {
  const { t } = useAppTranslation();
  if (!gate.requiresReauthentication || gate.reauthVerified) return null;

  const copy = AUTH_REAUTHENTICATION_COPY;
  const requirement = t('auth.reauth.requiredBefore', { action: gate.action });
  return (
    <Card testID="reauthentication-gate-panel">
      <Text role="heading" variant="cardTitle">
        {copy.title}
      </Text>
      <Text variant="supporting" color="v3TextSecondary">
        {gate.isCodeSent ? copy.sentSubtitle : `${copy.subtitle} ${requirement}`}
      </Text>
      {gate.isCodeSent ? (
        <CodeForm gate={gate} />
      ) : (
        <PrimaryButton
          label={copy.primaryCta}
          busy={gate.sendingReauth}
          onPress={() => void gate.sendReauthentication()}
          testID="reauthentication-send"
        />
      )}
    </Card>
  );
}

function CodeForm({ gate }: { gate: ReauthenticationGate }) {
  const copy = AUTH_REAUTHENTICATION_COPY;
  const [code, setCode] = useState('');
  const [problem, setProblem] = useState<string>();

  function type(text: string) {
    setCode(text.replaceAll(/\D/g, ''));
    setProblem(undefined);
  }

  async function verify() {
    setProblem(await gate.verifyCode(code));
  }

  return (
    <>
      <TextField
        label={copy.codePlaceholder}
        value={code}
        error={problem}
        onChangeText={type}
        onSubmitEditing={() => void verify()}
        inputMode="numeric"
        autoComplete="one-time-code"
        testID="reauthentication-code"
      />
      <PrimaryButton
        label={copy.verifyCodeCta}
        busy={gate.isVerifying}
        disabled={!code}
        onPress={() => void verify()}
        testID="reauthentication-verify"
      />
      <GhostButton
        label={copy.resendCodeCta}
        disabled={gate.sendingReauth || gate.isVerifying}
        onPress={() => void gate.sendReauthentication()}
      />
    </>
  );
}
