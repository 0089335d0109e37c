import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { useResponsive } from '@design/layout/useResponsive';
import { Avatar } from '@design/media/Avatar';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { displayableMediaUri } from '@/domain/media/mediaUri';
import type { FollowSubjectType } from '@/domain/social/followItem';
import { localizeSubjectName } from '@/domain/social/subjectNames';

const ROUND_SUBJECTS: readonly FollowSubjectType[] = ['user', 'artist', 'person'];

interface SubjectRowProps {
  subjectType: FollowSubjectType;
  displayName: string;
  avatarUrl?: string | null;
  detail?: string | null;
  reason?: string;
  verified?: boolean;
  onPress?: () => void;
  /** Makes the texts only as wide as they need, which leaves the rest of the row to the controls. */
  isNarrow?: boolean;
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
  isNarrow,
  children,
  testID,
}: SubjectRowProps) {
  const { t } = useAppTranslation();
  const { isCompact } = useResponsive();
  const displayName = localizeSubjectName(subjectType, givenName, t);
  const label = [displayName, detail, verified && t('following.v6Directory.verified'), reason]
    .filter(Boolean)
    .join(', ');

  const identityStyle = [styles.identity, !isNarrow && styles.wide];
  const identity = (
    <>
      <Avatar
        uri={displayableMediaUri(avatarUrl)}
        name={displayName}
        size={isCompact ? 40 : 48}
        shape={ROUND_SUBJECTS.includes(subjectType) ? 'circle' : 'rounded'}
      />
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
    </>
  );

  return (
    <View style={styles.row} testID={testID}>
      {onPress ? (
        <Touchable accessibilityLabel={label} onPress={onPress} style={identityStyle}>
          {identity}
        </Touchable>
      ) : (
        <View accessible role="group" accessibilityLabel={label} style={identityStyle}>
          {identity}
        </View>
      )}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingVertical: 10 },
  identity: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 12, paddingRight: 6 },
  wide: { flex: 1 },
  texts: { flexGrow: 1, flexShrink: 1, gap: 1 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { flexShrink: 1 },
});
