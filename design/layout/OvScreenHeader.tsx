import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { BackButton } from '../buttons/BackButton';
import { Text } from '../text/Text';
import { useResponsive } from './useResponsive';
import { V6ScreenIntro } from './V6ScreenIntro';

/** Estimated widths in points, for choosing one of three title sizes before the layout is measured. */
const WIDTHS = { margins: 32, back: 58, actions: 80, letter: 15, smallerLetter: 11, smallestLetter: 10.5 };

export interface OvScreenHeaderProps {
  title: string;
  onBack?: () => void;
  /** With an eyebrow, the header is tall: the title is below the back button. */
  eyebrow?: string;
  /** Shown only in the tall header. */
  subtitle?: string;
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
  const { width, fontScale } = useResponsive();
  const room = width - WIDTHS.margins - (onBack ? WIDTHS.back : 0) - (actions ? WIDTHS.actions : 0);
  const isLong = title.length * WIDTHS.letter * fontScale >= room;
  const longestWord = Math.max(...title.split(' ').map((word) => word.length));
  const breaksWords = longestWord * WIDTHS.smallerLetter * fontScale > room;
  const wholeWordScale = Math.max(1, room / (longestWord * WIDTHS.smallestLetter));
  const variant = breaksWords ? 'cardTitle' : isLong ? 'sectionHeading' : 'screenTitle';

  return (
    <View style={[styles.header, style]} testID={testID}>
      <View style={styles.row}>
        {onBack && <BackButton onPress={onBack} testID={backTestID} />}
        <View style={styles.middle}>
          {!eyebrow && (
            <Text
              role="heading"
              level={1}
              variant={variant}
              numberOfLines={2}
              maxFontSizeMultiplier={breaksWords ? wholeWordScale : undefined}
            >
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
