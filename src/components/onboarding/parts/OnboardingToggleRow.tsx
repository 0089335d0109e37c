/*
 * Draws a setting as a switch row with an explanation and an info button below it, and exports
 * that info button for use alone. The parent owns the value: both the switch and a tap on the
 * description report the wanted new value through onToggle, and the row changes when enabled does.
 */
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { SwitchRow } from '@design/forms/SwitchRow';
import type { IconName } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';

interface OnboardingToggleRowProps {
  icon?: IconName;
  title: string;
  description: string;
  enabled: boolean;
  /**
   * Receives the new value, not the current one. With enabled true, a tap on the description calls
   * onToggle(false).
   */
  onToggle: (enabled: boolean) => void;
  onInfoPress: () => void;
  infoAccessibilityLabel: string;
  testID?: string;
}

/** The description has its own line. Beside the switch, it would be a narrow column on a small phone. */
export function OnboardingToggleRow(props: OnboardingToggleRowProps) {
  return (
    <View>
      <SwitchRow
        icon={props.icon}
        title={props.title}
        accessibilityHint={props.description}
        value={props.enabled}
        onValueChange={props.onToggle}
        testID={props.testID}
      />
      <View style={[styles.explanation, props.icon && styles.besideIcon]}>
        <Text
          variant="supporting"
          color="v3TextSecondary"
          onPress={() => props.onToggle(!props.enabled)}
          style={styles.description}
        >
          {props.description}
        </Text>
        <SettingInfoButton onPress={props.onInfoPress} accessibilityLabel={props.infoAccessibilityLabel} />
      </View>
    </View>
  );
}

/**
 * The caller's props are spread first, so the icon, variant, size and colour set here stay the
 * same wherever the button is used.
 */
export function SettingInfoButton(props: {
  onPress: () => void;
  accessibilityLabel: string;
  testID?: string;
}) {
  return (
    <IconButton {...props} icon="information-circle-outline" variant="plain" size={32} color="v3TextMuted" />
  );
}

/**
 * The negative margin pulls the explanation up towards its switch. With an icon, the left margin
 * is the small avatar width plus 12, to move the explanation in from the icon's edge.
 */
const styles = StyleSheet.create({
  explanation: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: -6, paddingBottom: 12 },
  besideIcon: { marginLeft: Spacing.avatarSm + 12 },
  description: { flex: 1 },
});
