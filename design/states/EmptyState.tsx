import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';

import { Touchable } from '../buttons/Touchable';
import { Icon, type IconName } from '../media/Icon';
import { V6AmbientGlow } from '../surfaces/V6AmbientGlow';
import { OvEyebrow } from '../text/Eyebrow';
import { Text } from '../text/Text';
import { useEditionStyles } from '../theme/theme';
import { EMPTY_STATE_VARIANTS, emptyStateParts } from './emptyStateStyles';

interface EmptyStateProps {
  variant?: keyof typeof EMPTY_STATE_VARIANTS;
  title: string;
  body?: string;
  /** Only the variants "card" and "v6" show this. */
  eyebrow?: string;
  /** Only the variant "card" shows this. */
  icon?: IconName;
  /** Only the variant "v6" shows `subtitle`, `detailTitle` and `notice`. */
  subtitle?: string;
  detailTitle?: string;
  notice?: string;
  actionLabel?: string;
  onAction?: () => void;
  secondaryActionLabel?: string;
  onSecondaryAction?: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  bodyTestID?: string;
  actionTestID?: string;
  secondaryActionTestID?: string;
}

export function EmptyState({
  variant = 'plain',
  title,
  eyebrow,
  icon,
  subtitle,
  detailTitle,
  notice,
  testID,
  ...props
}: EmptyStateProps) {
  const styles = useEditionStyles(EMPTY_STATE_VARIANTS[variant]);
  const parts = useEditionStyles(emptyStateParts);
  const isV6 = variant === 'v6';
  const partTestID = (part: string) => testID && `${testID}-${part}`;

  const body = (
    <Text color="v3TextSecondary" style={styles.body} testID={props.bodyTestID}>
      {props.body}
    </Text>
  );

  return (
    <View style={[styles.frame, props.style]} testID={testID}>
      {variant === 'scene' && (
        <View aria-hidden style={parts.halo}>
          <View style={parts.haloCore}>
            <Icon name="search" size={40} color="v3Accent" />
          </View>
        </View>
      )}
      {variant === 'card' && icon && <Icon name={icon} size={30} color="v3Accent" style={parts.cardIcon} />}
      {isV6 && <V6AmbientGlow style={parts.glow} testID={partTestID('ambient')} />}
      {(isV6 || variant === 'card') && eyebrow ? <OvEyebrow>{eyebrow}</OvEyebrow> : null}

      <Text role={isV6 || variant === 'scene' ? 'heading' : undefined} color="v3Text" style={styles.title}>
        {title}
      </Text>
      {isV6 && subtitle ? (
        <Text variant="supporting" color="v3TextSecondary" style={parts.subtitle}>
          {subtitle}
        </Text>
      ) : null}
      {isV6 ? (
        <View style={parts.detail} testID={partTestID('detail')}>
          {detailTitle ? (
            <Text variant="cardTitle" style={parts.detailTitle}>
              {detailTitle}
            </Text>
          ) : null}
          {body}
        </View>
      ) : (
        body
      )}
      {isV6 && notice ? (
        <View style={parts.notice}>
          <Text color="v3TextSecondary" style={styles.body}>
            {notice}
          </Text>
        </View>
      ) : null}

      <Action
        label={props.actionLabel}
        onPress={props.onAction}
        style={styles.primary}
        labelStyle={styles.primaryLabel}
        testID={props.actionTestID ?? partTestID('action')}
      />
      <Action
        label={props.secondaryActionLabel}
        onPress={props.onSecondaryAction}
        style={styles.secondary}
        labelStyle={styles.secondaryLabel}
        testID={props.secondaryActionTestID ?? partTestID('secondary-action')}
      />
    </View>
  );
}

interface ActionProps {
  label: string | undefined;
  onPress: (() => void) | undefined;
  style: ViewStyle;
  labelStyle: TextStyle;
  testID: string | undefined;
}

function Action({ label, labelStyle, ...props }: ActionProps) {
  if (!label || !props.onPress) return null;
  return (
    <Touchable {...props} accessibilityLabel={label} pressedOpacity={0.85}>
      <Text style={[labelStyle, emptyStateParts.actionLabel]}>{label}</Text>
    </Touchable>
  );
}
