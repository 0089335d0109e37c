import { IconButton } from '@design/buttons/IconButton';
import { SwitchRow } from '@design/forms/SwitchRow';

interface OnboardingToggleRowProps {
  title: string;
  description: string;
  enabled: boolean;
  onToggle: (enabled: boolean) => void;
  onInfoPress: () => void;
  infoAccessibilityLabel: string;
  testID?: string;
}

export function OnboardingToggleRow(props: OnboardingToggleRowProps) {
  return (
    <SwitchRow
      title={props.title}
      subtitle={props.description}
      value={props.enabled}
      onValueChange={props.onToggle}
      action={
        <SettingInfoButton onPress={props.onInfoPress} accessibilityLabel={props.infoAccessibilityLabel} />
      }
      testID={props.testID}
    />
  );
}

export function SettingInfoButton(props: {
  onPress: () => void;
  accessibilityLabel: string;
  testID?: string;
}) {
  return <IconButton {...props} icon="information-circle-outline" variant="plain" color="v3TextMuted" />;
}
