import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { Icon } from '@design/media/Icon';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { FollowerYouKnow } from '@/services/entities/followersYouKnow';
import { openPublicUserProfile } from '@/services/shell/navigation/openProfile';

const MAX_FACES = 3;

interface FollowersYouKnowProps {
  followers: readonly FollowerYouKnow[];
  testID?: string;
}

export function FollowersYouKnow({ followers, testID }: FollowersYouKnowProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const router = useRouter();
  const [isOpen, setOpen] = useState(false);
  const [first, second] = followers;
  if (!first) return null;

  const names = { first: first.displayName, second: second?.displayName ?? '' };
  const line =
    followers.length > 2
      ? t('entityProfile.followedBy.more', { ...names, count: followers.length - 2 })
      : t(second ? 'entityProfile.followedBy.two' : 'entityProfile.followedBy.one', names);

  return (
    <View testID={testID}>
      <Touchable
        accessibilityLabel={line}
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={styles.summary}
        testID={testID && `${testID}-toggle`}
      >
        <View style={styles.faces}>
          {followers.slice(0, MAX_FACES).map(({ userId, avatarUrl, displayName }, index) => (
            <Avatar
              key={userId}
              uri={avatarUrl}
              name={displayName}
              size={24}
              style={[styles.face, index > 0 && styles.behind, { zIndex: MAX_FACES - index }]}
            />
          ))}
        </View>
        <Text variant="supporting" color="v3TextSecondary" style={styles.line}>
          {line}
        </Text>
        <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={16} color="v3TextMuted" />
      </Touchable>
      {isOpen && (
        <View testID={testID && `${testID}-expanded`}>
          {followers.map((follower) => (
            <ListRow
              key={follower.userId}
              title={follower.displayName}
              leading={<Avatar uri={follower.avatarUrl} name={follower.displayName} size={32} />}
              accessibilityLabel={t('a11y.openProfileNamed', { name: follower.displayName })}
              onPress={() => openPublicUserProfile(router, follower)}
            />
          ))}
        </View>
      )}
    </View>
  );
}

const sheet = StyleSheet.create({
  summary: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  faces: { flexDirection: 'row' },
  face: { borderWidth: 1, borderColor: Colors.v3Canvas },
  behind: { marginLeft: -10 },
  line: { flex: 1 },
});
