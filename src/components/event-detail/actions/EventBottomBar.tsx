import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ScreenFooter } from '@design/layout/ScreenFooter';
import { useResponsive } from '@design/layout/useResponsive';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { AuthActionType } from '@/domain/auth/pendingAction';
import type { EventDetail } from '@/domain/event-detail/eventDetail';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import type { EventPageState } from '@/hooks/event-detail/useEventPage';
import { useEventSave } from '@/hooks/events/useEventSave';
import { useContentLikeState, useContentRepostState } from '@/hooks/social/useEngagement';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';
import { showToast } from '@/stores/shell/useAppToastStore';

import { answerLabel } from './answerLabel';
import { EventSocialActionButton } from './EventSocialActionButton';

/** On narrower screens, the labels beside the main button would be cut off, so only the icons are shown. */
const MIN_WIDTH_FOR_LABELS = 360;

export function EventBottomBar({ event, page }: { event: EventDetail; page: EventPageState }) {
  const { t } = useAppTranslation();
  const { requireAuthAction } = useRequireAuthAction();
  const { width } = useResponsive();
  const { eventId } = event;
  const { counts, rsvp } = page;
  const { isSaved, toggleSave } = useEventSave(eventId);
  const { isLiked, toggleLike } = useContentLikeState('event', eventId);
  const { isReposted, toggleRepost } = useContentRepostState('event', eventId);
  const isAsked = page.canRsvp && !event.requestStatus && (rsvp.selection !== null || !event.isHosting);
  const isTight = isAsked && width < MIN_WIDTH_FOR_LABELS;

  function onAnswerPress() {
    const { selection } = rsvp;
    if (!selection) return rsvp.onProtectedAction('going');
    const other = selection === 'going' ? 'maybe' : 'going';
    showActionMenu(t(`eventPlanningHub.answered.${selection}`), undefined, [
      { text: t(answerLabel(other, rsvp)), onPress: () => rsvp.onProtectedAction(other) },
      { text: t('eventPlanningHub.cancel'), style: 'destructive', onPress: rsvp.onCancelRsvp },
      { text: t('common.close'), style: 'cancel' },
    ]);
  }

  async function toggle(actionType: AuthActionType, write: () => Promise<boolean>) {
    const isDone = await requireAuthAction(write, {
      actionType,
      targetId: eventId,
      payload: { eventTitle: event.title, contentType: 'event' },
    });
    if (isDone === false) showToast(t('eventDetail.bar.failed'));
  }

  return (
    <ScreenFooter bottomPadding={10}>
      <View style={styles.bar}>
        <EventSocialActionButton
          isIconOnly={isTight}
          icon="bookmark-outline"
          activeIcon="bookmark"
          label={t('eventDetail.bar.save')}
          active={isSaved}
          onPress={() => void toggle('save_event', async () => (await toggleSave()).ok)}
          testID="event-save"
        />
        {page.takesPart && (
          <EventSocialActionButton
            isIconOnly={isTight}
            icon="heart-outline"
            activeIcon="heart"
            label={t('eventDetail.bar.like')}
            count={counts.likeCount}
            active={isLiked}
            onPress={() => void toggle('like', toggleLike)}
            testID="event-like"
          />
        )}
        {!event.isAwaitingReview && event.audience === 'public' && (
          <EventSocialActionButton
            isIconOnly={isTight}
            icon="repeat"
            label={t('eventDetail.bar.repost')}
            count={counts.repostCount}
            active={isReposted}
            onPress={() => void toggle('repost', toggleRepost)}
            testID="event-repost"
          />
        )}
        {page.sharing.onShare && (
          <EventSocialActionButton
            isIconOnly={isTight}
            icon="share-outline"
            label={t('eventDetail.bar.share')}
            onPress={page.sharing.onShare}
            testID="event-share"
          />
        )}
        {isAsked && (
          <OvActionButton
            label={
              rsvp.selection
                ? `${t(`eventPlanningHub.choices.${rsvp.selection}`)} ✓`
                : t(rsvp.isWaitlisted ? 'eventDetail.bar.waitlist' : 'eventDetail.bar.going')
            }
            tone={rsvp.selection ? 'secondary' : 'accent'}
            onPress={onAnswerPress}
            style={styles.primary}
            testID="event-bar-going"
          />
        )}
      </View>
    </ScreenFooter>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 2, marginTop: -4, marginHorizontal: -6 },
  primary: { minWidth: '30%', maxWidth: '34%', marginHorizontal: 6, paddingHorizontal: 10 },
});
