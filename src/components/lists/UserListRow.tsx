import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useEditionColors, useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeMemberName } from '@/domain/profile/displayNames';

interface UserListRowProps {
  user: {
    userId: string;
    displayName: string;
    username?: string | null;
    avatarUrl?: string | null;
    isVerified?: boolean;
    subtitle?: string;
  };
  onPressProfile?: (userId: string) => void;
  rightAction?: ReactNode;
  /** Stops a press from opening the profile. `rightAction` has its own `disabled`. */
  disabled?: boolean;
  testID?: string;
}

export function UserListRow({ user, onPressProfile, rightAction, disabled, testID }: UserListRowProps) {
  const { t } = useAppTranslation();
  const { userId, username } = user;
  const name = localizeMemberName(user.displayName, t);
  const openProfile = disabled ? undefined : onPressProfile;

  return (
    <ListRow
      title={user.isVerified ? `${name} ✓` : name}
      subtitle={username && `@${username.replace(/^@/, '')}`}
      note={user.subtitle}
      numberOfLines={1}
      leading={<Avatar uri={user.avatarUrl} name={name} size={44} />}
      action={rightAction}
      accessibilityLabel={openProfile && t('a11y.viewProfileOf', { name })}
      onPress={openProfile && (() => openProfile(userId))}
      testID={testID}
    />
  );
}

interface UserListRowActionButtonProps {
  label: string;
  /** The name of the member whom the action affects. */
  name: string;
  sentLabel?: string;
  onPress: () => void;
  disabled?: boolean;
  loading?: boolean;
  sent?: boolean;
  testID?: string;
}

export function UserListRowActionButton({
  label,
  name,
  sentLabel,
  disabled,
  loading = false,
  sent = false,
  ...props
}: UserListRowActionButtonProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const colors = useEditionColors();
  const text = sent ? (sentLabel ?? t('a11y.sent')) : label;

  return (
    <Touchable
      {...props}
      accessibilityLabel={`${text}, ${localizeMemberName(name, t)}`}
      disabled={disabled || sent}
      busy={loading}
      hitSlop={6}
      style={[styles.action, sent && styles.sent]}
    >
      {loading ? (
        <ActivityIndicator aria-hidden size="small" color={colors.v3Accent} />
      ) : (
        <Text variant="label" color={sent ? 'v3Text' : 'v3Accent'}>
          {text}
        </Text>
      )}
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  action: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 84,
    minHeight: 36,
    paddingHorizontal: 14,
    borderRadius: Spacing.pillRadius,
    borderWidth: 1,
    borderColor: Colors.v3Accent,
  },
  sent: { borderColor: Colors.divider },
});
