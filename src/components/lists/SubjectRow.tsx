import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable, type TouchableProps } from '@design/buttons/Touchable';
import { useResponsive } from '@design/layout/useResponsive';
import { Avatar } from '@design/media/Avatar';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { displayableMediaUri } from '@/domain/media/mediaUri';
import type { FollowSubjectType } from '@/domain/social/followItem';
import { localizeSubjectName } from '@/domain/social/subjectNames';

const ROUND_SUBJECTS: readonly FollowSubjectType[] = ['user', 'artist', 'person'];

interface SubjectRowProps extends Pick<TouchableProps, 'onPress' | 'busy'> {
  subjectType: FollowSubjectType;
  displayName: string;
  avatarUrl?: string | null;
  detail?: string | null;
  reason?: string;
  verified?: boolean;
  /** Says what a press on the row does, unless it opens the subject's page. */
  pressLabel?: string;
  /** Makes the picture a separate button, which opens the profile. */
  onPressAvatar?: () => void;
  /** Part of the row's own button, unlike `children`. */
  trailing?: ReactNode;
  children?: ReactNode;
  testID?: string;
}

export function SubjectRow({
  subjectType,
  displayName: givenName,
  avatarUrl,
  detail,
  reason,
  verified,
  onPress,
  busy,
  pressLabel,
  onPressAvatar,
  trailing,
  children,
  testID,
}: SubjectRowProps) {
  const { t } = useAppTranslation();
  const { isCompact } = useResponsive();
  const displayName = localizeSubjectName(subjectType, givenName, t);
  const label = [pressLabel ?? displayName, detail, verified && t('following.v6Directory.verified'), reason]
    .filter(Boolean)
    .join(', ');

  const avatar = (
    <Avatar
      uri={displayableMediaUri(avatarUrl)}
      name={displayName}
      size={isCompact ? 40 : 48}
      shape={ROUND_SUBJECTS.includes(subjectType) ? 'circle' : 'rounded'}
    />
  );
  const identity = (
    <>
      {!onPressAvatar && avatar}
      <View style={styles.texts}>
        <View style={styles.nameLine}>
          <Text variant="cardTitle" numberOfLines={2} style={styles.name}>
            {displayName}
          </Text>
          {verified && <Icon name="checkmark-circle" size={15} color="v3Accent" />}
        </View>
        {detail ? (
          <Text variant="supporting" color="v3TextSecondary" numberOfLines={2}>
            {detail}
          </Text>
        ) : null}
        {reason ? (
          <Text variant="metadata" color="v3Accent" numberOfLines={2}>
            {reason}
          </Text>
        ) : null}
      </View>
      {trailing}
    </>
  );

  return (
    <View style={styles.row} testID={testID}>
      {onPressAvatar && (
        <Touchable
          role="link"
          accessibilityLabel={t('a11y.viewProfileOf', { name: displayName })}
          hitSlop={4}
          onPress={onPressAvatar}
          style={styles.avatar}
        >
          {avatar}
        </Touchable>
      )}
      {onPress ? (
        <Touchable accessibilityLabel={label} busy={busy} onPress={onPress} style={styles.identity}>
          {identity}
        </Touchable>
      ) : (
        <View accessible role="group" accessibilityLabel={label} style={styles.identity}>
          {identity}
        </View>
      )}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingVertical: 10 },
  avatar: { marginRight: 8 },
  identity: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, paddingRight: 6 },
  texts: { flexGrow: 1, flexShrink: 1, gap: 1 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { flexShrink: 1 },
});
