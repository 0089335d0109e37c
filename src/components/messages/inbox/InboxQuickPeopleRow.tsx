import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Rail } from '@design/layout/Rail';
import { Avatar } from '@design/media/Avatar';
import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { Text } from '@design/text/Text';
import { useEditionColors } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { MessageSearchUser } from '@/domain/messages/messagePeople';
import { localizeMemberName } from '@/domain/profile/displayNames';

type InboxQuickPeopleRowProps = {
  /** Null until the order of the people is known. */
  people: readonly MessageSearchUser[] | null;
  startingUserId: string | null;
  onPressPerson: (userId: string) => void;
};

export function InboxQuickPeopleRow({ people, startingUserId, onPressPerson }: InboxQuickPeopleRowProps) {
  const { t } = useAppTranslation();
  const colors = useEditionColors();
  if (people?.length === 0) return null;

  return (
    <View style={styles.section}>
      <Text role="heading" variant="cardTitle">
        {t('inbox.quickPeopleTitle')}
      </Text>
      <Rail bleeds gap={20}>
        {!people &&
          [0, 1, 2].map((index) => (
            <View key={index} style={styles.person}>
              <SkeletonBlock width={64} height={64} borderRadius={32} />
              {/* As high as the name that will replace it. */}
              <Text variant="metadata"> </Text>
            </View>
          ))}
        {people?.map(({ userId, displayName, avatarUrl }) => (
          <Touchable
            key={userId}
            accessibilityLabel={t('inbox.personContext.messageA11y', {
              name: localizeMemberName(displayName, t),
            })}
            busy={startingUserId === userId}
            onPress={() => onPressPerson(userId)}
            style={styles.person}
          >
            <Avatar uri={avatarUrl} name={displayName} size={64} />
            {startingUserId === userId ? (
              <ActivityIndicator aria-hidden size="small" color={colors.v3Accent} />
            ) : (
              <Text variant="metadata" color="v3TextSecondary" numberOfLines={1}>
                {localizeMemberName(displayName, t)}
              </Text>
            )}
          </Touchable>
        ))}
      </Rail>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10, paddingTop: 4, paddingBottom: 12 },
  person: { alignItems: 'center', gap: 6, width: 72, marginHorizontal: -4 },
});
