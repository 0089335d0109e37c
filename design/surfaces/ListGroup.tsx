import { Children, Fragment, isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { OvEyebrow } from '../text/Eyebrow';
import { Text } from '../text/Text';
import { Card } from './Card';
import { Divider } from './Divider';

interface ListGroupProps {
  title?: string;
  /** A note under the rows. */
  footnote?: string;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Rows in one card, with a rule between each two. */
export function ListGroup({ title, footnote, children, style, testID }: ListGroupProps) {
  const rows = Children.toArray(children).filter(isValidElement);

  return (
    <View style={[styles.group, style]} testID={testID}>
      {title ? (
        <OvEyebrow tone="secondary" style={styles.caption}>
          {title}
        </OvEyebrow>
      ) : null}
      <Card style={styles.card}>
        {rows.map((row, index) => (
          <Fragment key={row.key}>
            {index > 0 && <Divider />}
            {row}
          </Fragment>
        ))}
      </Card>
      {footnote ? (
        <Text variant="metadata" color="v3TextMuted" style={styles.caption}>
          {footnote}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: 8 },
  caption: { paddingHorizontal: 4 },
  card: { gap: 0, paddingVertical: 2 },
});
