import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { SwitchRow } from '@design/forms/SwitchRow';
import { Screen } from '@design/layout/Screen';
import { Avatar } from '@design/media/Avatar';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { Badge } from '@design/surfaces/Badge';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { nameGroup } from '@/domain/messages/conversation';
import { useCrew } from '@/hooks/messages/crews/useCrew';
import { useInSight } from '@/hooks/shell/useInSight';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { showAppAlert } from '@/platform/feedback/alerts';
import { isCrewMessagingEnabled } from '@/services/event-room/chatState';
import type { CrewMember } from '@/services/messages/crews';
import { goBackOrHome, goHome } from '@/services/shell/navigation/leaveScreen';
import { openPublicUserProfile } from '@/services/shell/navigation/openProfile';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';

import { SignInToMessage } from '../SignInToMessage';
import { InviteToCrewSheet } from './InviteToCrewSheet';

/** Builds without crews show this screen too, so that members can leave their groups. */
export function CrewScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isInSight = useInSight();
  const conversationId = useRouteParam('id') ?? '';
  const group = useCrew(conversationId);
  const { viewerId, crew, isAdmin, running } = group;
  const [isInviting, setInviting] = useState(false);
  const name = crew ? nameGroup(crew.name, t) : t('crews.title');
  const hasCrews = isCrewMessagingEnabled();
  const listHref = hasCrews ? '/inbox/crews' : '/inbox';
  const cancel = { text: t('common.cancel'), style: 'cancel' } as const;

  const openCrew = (id: string) => isInSight() && router.push({ pathname: '/crew/[id]', params: { id } });

  const confirmLeaving = () =>
    showAppAlert(t('crews.details.leaveTitle', { name }), t('crews.details.leaveBody'), [
      cancel,
      {
        text: t('crews.details.leave'),
        style: 'destructive',
        // The group's chat may be open below this screen, and the member has no access to it any more. So go
        // home first.
        onPress: () =>
          group.leave(() => {
            if (!isInSight()) return;
            goHome(router);
            router.push(listHref);
          }),
      },
    ]);

  const manage = (member: CrewMember, memberName: string) =>
    showActionMenu(memberName, undefined, [
      {
        text: t(member.isAdmin ? 'crews.details.demote' : 'crews.details.promote'),
        onPress: () => group.setAdmin(member.userId, !member.isAdmin),
      },
      {
        text: t('crews.details.remove'),
        style: 'destructive',
        onPress: () => group.remove(member.userId),
      },
      cancel,
    ]);

  function renderMember(member: CrewMember) {
    const isViewer = member.userId === viewerId;
    const memberName = member.name ?? t('crews.details.memberFallback');
    return (
      <ListRow
        key={member.userId}
        title={isViewer ? t('crews.details.you') : memberName}
        numberOfLines={1}
        leading={<Avatar uri={member.avatarUrl} name={memberName} size={40} />}
        trailing={
          member.isAdmin ? (
            <Badge tone="neutral" label={t('crews.details.admin')} style={styles.badge} />
          ) : undefined
        }
        action={
          isAdmin &&
          !isViewer && (
            <IconButton
              variant="plain"
              style={{ marginRight: -10 }}
              icon="ellipsis-horizontal"
              accessibilityLabel={t('crews.details.manage', { name: memberName })}
              busy={running === member.userId}
              disabled={running !== null}
              onPress={() => manage(member, memberName)}
            />
          )
        }
        onPress={
          isViewer
            ? undefined
            : () =>
                openPublicUserProfile(router, {
                  userId: member.userId,
                  displayName: member.name,
                  avatarUrl: member.avatarUrl,
                })
        }
      />
    );
  }

  function renderCrew() {
    if (!viewerId) return <SignInToMessage />;
    if (!crew) {
      return group.error ? (
        <EmptyState
          variant="card"
          icon={group.error.recoverable ? 'cloud-offline-outline' : 'lock-closed-outline'}
          title={t(group.error.recoverable ? 'states.couldNotLoad' : 'crews.details.unavailableTitle')}
          // Offer the list of crews, because it also shows invitations. The member may be invited to this crew.
          actionLabel={t(
            group.error.recoverable ? 'common.tryAgain' : hasCrews ? 'crews.yours' : 'inbox.title',
          )}
          onAction={() => (group.error?.recoverable ? void group.reload() : router.replace(listHref))}
        />
      ) : (
        <LoadingState variant="spinner" />
      );
    }
    return (
      <>
        <OvActionButton
          label={t('crews.details.openChat')}
          onPress={() => router.push({ pathname: '/thread/[id]', params: { id: conversationId } })}
        />
        <ListGroup>
          <SwitchRow
            icon="notifications-off-outline"
            title={t('crews.details.mute')}
            value={crew.isMuted}
            disabled={running !== null}
            onValueChange={group.setMuted}
          />
          {hasCrews && isAdmin && crew.isCrew && (
            <ListRow
              icon="person-add-outline"
              title={t('crews.details.invite')}
              onPress={() => setInviting(true)}
            />
          )}
          {hasCrews && isAdmin && crew.planId && (
            <ListRow
              icon="people-outline"
              title={t('crews.details.keepAsCrew')}
              subtitle={t('crews.details.keepAsCrewBody')}
              disabled={running !== null}
              onPress={() => group.keepAsCrew(openCrew)}
            />
          )}
        </ListGroup>
        <ListGroup title={t('crews.details.members')} testID="crew-members">
          {crew.members.map(renderMember)}
        </ListGroup>
        <ListGroup>
          <ListRow
            destructive
            icon="exit-outline"
            title={t('crews.details.leave')}
            disabled={running !== null}
            onPress={confirmLeaving}
          />
        </ListGroup>
        <InviteToCrewSheet group={group} visible={isInviting} onClose={() => setInviting(false)} />
      </>
    );
  }

  return (
    <Screen
      title={name}
      onBack={() => goBackOrHome(router)}
      onRefresh={crew ? () => void group.reload() : undefined}
      testID="crew"
    >
      {renderCrew()}
    </Screen>
  );
}

const styles = StyleSheet.create({ badge: { alignSelf: 'center' } });
