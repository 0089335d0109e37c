import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { PrimaryButton } from '@design/buttons/PrimaryButton';
import { TextField } from '@design/forms/TextField';
import { AUTH_REAUTHENTICATION_COPY } from '@i18n/copy/auth';

interface EmailCodeFormProps {
  isVerifying: boolean;
  /** Answers what was wrong with the code, fit to show. */
  onVerify: (code: string) => Promise<string | undefined>;
  buttonStyle?: StyleProp<ViewStyle>;
  /** Goes before the names of the field and the button. */
  testID: string;
}

/** Takes the code that each of our e-mails carries beside its link. */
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
