import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { BackButton } from '../buttons/BackButton';
import { Text } from '../text/Text';
import { V6ScreenIntro } from './V6ScreenIntro';

export interface OvScreenHeaderProps {
  title: string;
  /** Without it there is no back button. */
  onBack?: () => void;
  /** Gives the tall form, with the title under the back button. */
  eyebrow?: string;
  /** Shown only in the tall form. */
  subtitle?: string;
  /** Controls at the far end of the back button's row. */
  actions?: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  backTestID?: string;
}

export function OvScreenHeader({
  title,
  onBack,
  eyebrow,
  subtitle,
  actions,
  style,
  testID,
  backTestID,
}: OvScreenHeaderProps) {
  return (
    <View style={[styles.header, style]} testID={testID}>
      <View style={styles.row}>
        {onBack && <BackButton onPress={onBack} testID={backTestID} />}
        <View style={styles.middle}>
          {!eyebrow && (
            <Text role="heading" variant="screenTitle">
              {title}
            </Text>
          )}
        </View>
        {actions}
      </View>
      {eyebrow ? (
        <V6ScreenIntro
          eyebrow={eyebrow}
          title={title}
          subtitle={subtitle}
          style={styles.intro}
          testID={testID && `${testID}-v6`}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  middle: { flex: 1 },
  intro: { paddingHorizontal: 0, paddingTop: 10, paddingBottom: 4 },
});
