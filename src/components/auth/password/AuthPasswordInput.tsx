import { TextField, type TextFieldProps } from '@design/forms/TextField';

export function AuthPasswordInput(props: TextFieldProps) {
  return (
    <TextField
      secureTextEntry
      icon="lock-closed-outline"
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="current-password"
      revealTestID="auth-password-toggle"
      testID="auth-password-input"
      {...props}
    />
  );
}
