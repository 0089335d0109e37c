/*
 * Renders the line above a post: avatar, creator name and the time since it was created. The name
 * is a button that opens the creator's profile, unless the caller turns that off or the post has
 * no creator ID.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RelativeTime } from '@/components/lists/RelativeTime';
import { displayPulseCreatorName } from '@/domain/pulse/postContext';
import type { PulsePost } from '@/domain/pulse/pulsePost';
import { useOpenMember } from '@/hooks/shell/useOpenMember';

interface PulsePostBylineProps {
  post: PulsePost;
  /** Set this to false inside a button, because buttons can't be nested. */
  opensProfile?: boolean;
}

export function PulsePostByline({ post, opensProfile = true }: PulsePostBylineProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const openMember = useOpenMember();
  // This display name is also used for the avatar, the spoken label and the opened profile, so all
  // of them agree.
  const name = displayPulseCreatorName(post.creatorName, t);
  const nameText = (
    <Text variant="cardTitle" color="v3Accent" numberOfLines={1}>
      {name}
    </Text>
  );

  // A creator ID of only spaces counts as missing, and the name is then plain text.
  return (
    <View style={styles.byline}>
      <Avatar uri={post.creatorAvatarUrl} name={name} size={32} />
      <View style={styles.fill}>
        {opensProfile && post.creatorId.trim() ? (
          <Touchable
            accessibilityLabel={t('a11y.viewProfileNamed', { name })}
            hitSlop={4}
            onPress={() =>
              openMember({
                userId: post.creatorId,
                displayName: name,
                avatarUrl: post.creatorAvatarUrl,
              })
            }
          >
            {nameText}
          </Touchable>
        ) : (
          nameText
        )}
      </View>
      <RelativeTime since={post.createdAt} />
    </View>
  );
}

/**
 * The name's column takes the free width, which keeps the time at the end of the row and cuts off
 * a long name.
 */
const sheet = StyleSheet.create({
  byline: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  fill: { flex: 1 },
});
