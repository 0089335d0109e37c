import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { BackButton } from '@design/buttons/BackButton';
import { IconButton } from '@design/buttons/IconButton';
import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { type Conversation, nameConversation } from '@/domain/messages/conversation';
import { openPublicUserProfile } from '@/services/shell/navigation/openProfile';

type ThreadHeaderProps = {
  conversation: Conversation | null;
  onBack: () => void;
  onOpenSafety?: () => void;
};

export function ThreadHeader({ conversation, onBack, onOpenSafety }: ThreadHeaderProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const styles = useEditionStyles(sheet);
  const isGroup = conversation?.type === 'group';
  const [other] = conversation?.participants ?? [];
  const name = conversation ? nameConversation(conversation, t) : t('messaging.thread');

  const title = (
    <>
      {conversation && <Avatar uri={isGroup ? null : other?.avatar} name={name} size={36} />}
      <View style={styles.texts}>
        <Text role="heading" level={1} variant="cardTitle" numberOfLines={1}>
          {name}
        </Text>
        {isGroup && conversation.memberCount ? (
          <Text variant="metadata" color="v3TextMuted" numberOfLines={1}>
            {t('messaging.members', { count: conversation.memberCount })}
          </Text>
        ) : null}
      </View>
    </>
  );

  return (
    <View style={styles.header}>
      <BackButton onPress={onBack} />
      {other && !isGroup ? (
        <Touchable
          accessibilityLabel={t('a11y.viewProfileOf', { name })}
          onPress={() =>
            openPublicUserProfile(router, {
              userId: other.id,
              displayName: other.displayName,
              username: other.username,
              avatarUrl: other.avatar,
            })
          }
          style={styles.title}
        >
          {title}
        </Touchable>
      ) : (
        <View style={styles.title}>{title}</View>
      )}
      {onOpenSafety && (
        <IconButton
          icon={isGroup ? 'people-outline' : 'ellipsis-horizontal'}
          variant="plain"
          style={{ marginRight: -12 }}
          accessibilityLabel={t(isGroup ? 'messaging.crewA11y' : 'messaging.safetyA11y')}
          onPress={onOpenSafety}
          testID="thread-safety"
        />
      )}
    </View>
  );
}

const sheet = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: Spacing.screenPadding,
    paddingTop: 4,
    paddingBottom: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.divider,
  },
  title: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 48 },
  texts: { flex: 1 },
});
