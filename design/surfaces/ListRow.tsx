import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable, type TouchableProps } from '../buttons/Touchable';
import { Icon, type IconName } from '../media/Icon';
import { Text } from '../text/Text';
import { useHasLargeText } from '../text/useFontScale';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { Spacing } from '../tokens/spacing';

export interface ListRowProps extends Omit<TouchableProps, 'children'> {
  title: string;
  subtitle?: string | null;
  icon?: IconName;
  leading?: ReactNode;
  value?: string | null;
  /** Replaces the chevron or tick. Part of the row's own button. */
  trailing?: ReactNode;
  /** A separate control beside the row's button. */
  action?: ReactNode;
  destructive?: boolean;
  numberOfLines?: number;
  note?: string;
}

export function ListRow({
  title,
  subtitle,
  note,
  icon,
  leading,
  value,
  trailing,
  action,
  destructive,
  numberOfLines,
  style,
  ...props
}: ListRowProps) {
  const styles = useEditionStyles(sheet);
  const isLargeText = useHasLargeText();
  const { onPress, selected } = props;
  const isChoice = selected !== undefined;
  const mark = isChoice ? (
    <Icon
      name={selected ? 'checkmark-circle' : 'ellipse-outline'}
      size={24}
      color={selected ? 'v3Accent' : 'v3TextMuted'}
    />
  ) : (
    onPress && !action && !destructive && <Icon name="chevron-forward" size={18} color="v3TextMuted" />
  );

  const valueText = value ? (
    <Text
      variant="supporting"
      color="v3TextMuted"
      numberOfLines={2}
      style={[styles.value, !isLargeText && styles.valueBeside]}
    >
      {value}
    </Text>
  ) : null;

  const content = (
    <>
      {leading}
      {icon && (
        <View style={[styles.iconTile, destructive && styles.destructiveTile]}>
          <Icon name={icon} size={19} color={destructive ? 'createError' : 'v3Accent'} />
        </View>
      )}
      <View style={styles.texts}>
        <Text
          variant="cardTitle"
          color={destructive ? 'createError' : 'v3Text'}
          numberOfLines={numberOfLines}
          style={styles.title}
        >
          {title}
        </Text>
        {subtitle ? (
          <Text variant="supporting" color="v3TextSecondary" numberOfLines={numberOfLines}>
            {subtitle}
          </Text>
        ) : null}
        {note ? (
          <Text variant="metadata" color="v3TextMuted" numberOfLines={numberOfLines}>
            {note}
          </Text>
        ) : null}
        {isLargeText && valueText}
      </View>
      {!isLargeText && valueText}
      {trailing === undefined ? mark : trailing}
    </>
  );

  const mainStyle = [styles.main, isLargeText && styles.wholeLine];
  return (
    <View style={[styles.row, isLargeText && styles.stacked, style]}>
      {onPress ? (
        <Touchable role={isChoice ? 'radio' : 'button'} pressedOpacity={0.7} {...props} style={mainStyle}>
          {content}
        </Touchable>
      ) : (
        <View style={mainStyle} testID={props.testID}>
          {content}
        </View>
      )}
      {action ? <View style={isLargeText && styles.actionBelow}>{action}</View> : null}
    </View>
  );
}

const sheet = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  main: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingVertical: 10,
    borderRadius: 8,
  },
  iconTile: {
    alignItems: 'center',
    justifyContent: 'center',
    width: Spacing.avatarSm,
    height: Spacing.avatarSm,
    borderRadius: 11,
    backgroundColor: Colors.brandMintTint12,
  },
  destructiveTile: { backgroundColor: Colors.errorTint },
  texts: { flex: 1 },
  title: { fontWeight: '600' },
  value: { fontSize: 14 },
  valueBeside: { maxWidth: '33%', textAlign: 'right' },
  stacked: { flexWrap: 'wrap' },
  wholeLine: { flexBasis: '100%' },
  actionBelow: { marginBottom: 10 },
});
