import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { SecondaryButton } from '@design/buttons/SecondaryButton';
import { TextField } from '@design/forms/TextField';
import { Screen } from '@design/layout/Screen';
import { Avatar } from '@design/media/Avatar';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Card } from '@design/surfaces/Card';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { nameConversation, nameGroup } from '@/domain/messages/conversation';
import { CREW_NAME_LENGTH, isCrewName } from '@/domain/messages/crewName';
import { formatConversationPreview } from '@/domain/messages/inboxList';
import { useCrews } from '@/hooks/messages/crews/useCrews';
import { useInSight } from '@/hooks/shell/useInSight';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { SignInToMessage } from '../SignInToMessage';

export function CrewsScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isInSight = useInSight();
  const { viewerId, invites, crews, isLoading, error, reload, running, answer, create } = useCrews();
  const [name, setName] = useState('');

  const openChat = (id: string) => router.push({ pathname: '/thread/[id]', params: { id } });

  return (
    <Screen
      title={t('crews.title')}
      onBack={() => goBackOrHome(router)}
      onRefresh={viewerId ? () => void reload() : undefined}
      testID="crews"
    >
      <Text variant="supporting" color="v3TextSecondary">
        {t('crews.subtitle')}
      </Text>
      {!viewerId && <SignInToMessage />}
      <InlineError message={error} onRetry={() => void reload()} />
      {invites.length > 0 && <SectionHeader title={t('crews.invites')} />}
      {invites.map(({ id, crewName, inviterName }) => (
        <Card key={id} testID="crew-invite">
          <ListRow
            title={crewName ? nameGroup(crewName, t) : t('crews.unnamedInvite')}
            subtitle={t('crews.invitedBy', { name: inviterName ?? t('notifications.actorSomeone') })}
            leading={<Avatar name={crewName ?? ''} size={44} />}
          />
          <View style={styles.answers}>
            <SecondaryButton
              label={t('crews.accept')}
              busy={running === id}
              disabled={running !== null}
              onPress={() => answer(id, true, (chatId) => isInSight() && openChat(chatId))}
            />
            <GhostButton
              label={t('crews.decline')}
              disabled={running !== null}
              onPress={() => answer(id, false)}
            />
          </View>
        </Card>
      ))}
      {crews.length > 0 && (
        <ListGroup title={t('crews.yours')}>
          {crews.map((crew) => (
            <ListRow
              key={crew.id}
              title={nameConversation(crew, t)}
              subtitle={
                crew.lastMessage.previewText
                  ? formatConversationPreview(crew, viewerId, t)
                  : t('messaging.members', { count: crew.memberCount ?? 1 })
              }
              numberOfLines={1}
              leading={<Avatar name={nameConversation(crew, t)} size={44} />}
              onPress={() => openChat(crew.id)}
            />
          ))}
        </ListGroup>
      )}
      {isLoading && crews.length + invites.length === 0 && <LoadingState variant="spinner" />}
      {viewerId && !isLoading && !error && crews.length + invites.length === 0 && (
        <EmptyState
          variant="card"
          icon="people-outline"
          title={t('crews.emptyTitle')}
          body={t('crews.emptyBody')}
        />
      )}
      {viewerId && (
        <Card style={styles.create}>
          <TextField
            label={t('crews.name')}
            hint={t('crews.nameHint')}
            value={name}
            onChangeText={setName}
            maxLength={CREW_NAME_LENGTH.max}
            returnKeyType="done"
          />
          <OvActionButton
            label={t('crews.create')}
            busy={running === 'create'}
            disabled={!isCrewName(name) || running !== null}
            onPress={() =>
              create(name, (id) => {
                setName('');
                if (isInSight()) router.push({ pathname: '/crew/[id]', params: { id } });
              })
            }
          />
        </Card>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  answers: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  create: { gap: 14 },
});
