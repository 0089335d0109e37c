import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { PrimaryButton } from '@design/buttons/PrimaryButton';
import { TextField } from '@design/forms/TextField';
import { AUTH_REAUTHENTICATION_COPY } from '@i18n/copy/auth';

interface EmailCodeFormProps {
  isVerifying: boolean;
  /** Returns the message to show if the code was refused. */
  onVerify: (code: string) => Promise<string | undefined>;
  buttonStyle?: StyleProp<ViewStyle>;
  testID: string;
}

/** Asks for the code that our e-mails contain next to the link. */
export function EmailCodeForm({ isVerifying, onVerify, buttonStyle, testID }: EmailCodeFormProps) {
  const copy = AUTH_REAUTHENTICATION_COPY;
  const [code, setCode] = useState('');
  const [problem, setProblem] = useState<string>();

  function type(text: string) {
    setCode(text.replaceAll(/\D/g, ''));
    setProblem(undefined);
  }

  async function verify() {
    setProblem(await onVerify(code));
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
        testID={`${testID}-code`}
      />
      <PrimaryButton
        label={copy.verifyCodeCta}
        busy={isVerifying}
        disabled={!code}
        onPress={() => void verify()}
        style={buttonStyle}
        testID={`${testID}-verify`}
      />
    </>
  );
}
