import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { SecondaryButton } from '@design/buttons/SecondaryButton';
import { InlineError } from '@design/states/InlineError';
import { Divider } from '@design/surfaces/Divider';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EventRoomPlan } from '@/domain/event-room/roomPlan';
import { useMeetupChat } from '@/hooks/messages/crews/useMeetupChat';
import { useInSight } from '@/hooks/shell/useInSight';

type MeetupChatActionsProps = {
  plan: Pick<EventRoomPlan, 'id' | 'userId' | 'planType'>;
  viewerId: string | null;
};

export function MeetupChatActions({ plan, viewerId }: MeetupChatActionsProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isInSight = useInSight();
  const isAuthor = plan.userId === viewerId;
  const meetup = useMeetupChat(plan.id, { viewerId, isAuthor });
  const { chatId, joinStatus, requests, isBusy } = meetup;

  const openChat = (id: string) => router.push({ pathname: '/thread/[id]', params: { id } });
  const note = (text: string) => (
    <Text variant="supporting" color="v3TextSecondary">
      {text}
    </Text>
  );

  const renderForAuthor = () => (
    <>
      {note(
        requests.length > 0
          ? t('crews.meetup.requestsCount', { count: requests.length })
          : t('crews.meetup.approvedOnly'),
      )}
      <SecondaryButton
        label={t(chatId ? 'crews.meetup.openPrivate' : 'crews.meetup.createPrivate')}
        disabled={isBusy}
        onPress={() => (chatId ? openChat(chatId) : meetup.createChat((id) => isInSight() && openChat(id)))}
      />
      {requests.map(({ requesterId, name }) => (
        <View key={requesterId} style={styles.request} testID="meetup-request">
          <Text variant="body" style={styles.requester}>
            {t('crews.meetup.wantsToJoin', { name: name ?? t('crews.details.memberFallback') })}
          </Text>
          <View style={styles.answers}>
            <SecondaryButton
              label={t('crews.meetup.approve')}
              disabled={isBusy}
              onPress={() => meetup.decide(requesterId, true)}
            />
            <GhostButton
              label={t('crews.meetup.decline')}
              disabled={isBusy}
              onPress={() => meetup.decide(requesterId, false)}
            />
          </View>
        </View>
      ))}
    </>
  );

  function renderForOthers() {
    if (chatId)
      return <SecondaryButton label={t('crews.meetup.openApproved')} onPress={() => openChat(chatId)} />;
    if (joinStatus === 'pending' || joinStatus === 'approved') return note(t(`crews.meetup.${joinStatus}`));
    return (
      <SecondaryButton
        label={t(joinStatus === 'declined' ? 'crews.meetup.requestAgain' : 'crews.meetup.askToJoin')}
        disabled={isBusy || !viewerId}
        onPress={meetup.askToJoin}
      />
    );
  }

  return (
    <View style={styles.block} testID="meetup-chat">
      <Divider />
      <Text variant="label">
        {t(
          plan.planType === 'going_alone_link' ? 'crews.meetup.goingAloneTitle' : 'crews.meetup.privateTitle',
        )}
      </Text>
      <InlineError message={meetup.error} onRetry={() => void meetup.reload()} />
      {isAuthor ? renderForAuthor() : renderForOthers()}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 10, marginTop: 4 },
  request: { gap: 6 },
  requester: { flexShrink: 1 },
  answers: { flexDirection: 'row', gap: 8 },
});
