import { Children, cloneElement, Fragment, isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { arrowKeyProps, tabStopProps } from '../choices/choiceKeys';
import { OvEyebrow } from '../text/Eyebrow';
import { Text } from '../text/Text';
import { Card } from './Card';
import { Divider } from './Divider';
import type { ListRowProps } from './ListRow';

interface ListGroupProps {
  title?: string;
  accessibilityLabel?: string;
  footnote?: string;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Rows with a `selected` prop are radio buttons, and the title is their question. */
export function ListGroup({
  title,
  accessibilityLabel = title,
  footnote,
  children,
  style,
  testID,
}: ListGroupProps) {
  const rows = Children.toArray(children).filter((row) => isValidElement<Partial<ListRowProps>>(row));
  const choices = rows.filter(({ props }) => props.selected !== undefined);
  const tabStop = choices.find(({ props }) => props.selected) ?? choices[0];
  // A choice may be saved immediately, so the arrow keys only move the focus and don't choose.
  const frame =
    tabStop && ({ role: 'radiogroup', 'aria-label': accessibilityLabel, ...arrowKeyProps(false) } as const);

  return (
    <View {...frame} style={[styles.group, style]} testID={testID}>
      {title ? <OvEyebrow tone="secondary">{title}</OvEyebrow> : null}
      <Card style={styles.card}>
        {rows.map((row, index) => (
          <Fragment key={row.key}>
            {index > 0 && <Divider />}
            {choices.includes(row) ? cloneElement(row, tabStopProps('radio', row === tabStop)) : row}
          </Fragment>
        ))}
      </Card>
      {footnote ? (
        <Text variant="metadata" color="v3TextMuted">
          {footnote}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: 8 },
  card: { gap: 0, paddingVertical: 2 },
});
