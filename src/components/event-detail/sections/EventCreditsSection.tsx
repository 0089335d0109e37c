/*
 * Shows who is behind an event, and gives promoters their referral count and a personal share
 * link. Credits, partner status and promoter status come from separate hooks, so each part can
 * appear on its own. A credit row can open a profile, offer a follow button, do both or do
 * neither, depending on what the credit carries. The button for messaging the host closes the
 * section.
 */
import { router } from 'expo-router';

import { Avatar } from '@design/media/Avatar';
import { Badge } from '@design/surfaces/Badge';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { StartMessageButton } from '@/components/messages/StartMessageButton';
import { FollowButton } from '@/components/social/FollowButton';
import { type EventDetail, toEventShareSurface } from '@/domain/event-detail/eventDetail';
import { canShareEvent } from '@/domain/events/access/eventAccess';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import {
  useApprovedPartnerEventAttribution,
  useIsEventPromoter,
  usePromoterReferralCount,
} from '@/hooks/event-detail/eventFacts';
import { useEventCredits } from '@/hooks/event-detail/useEventCredits';
import { openerOfSubject } from '@/services/shell/navigation/openProfile';
import { sharePromoterEventLink } from '@/stores/share/eventShareActions';

import { PageSection } from '../frame/PageSection';

export function EventCreditsSection({ event }: { event: EventDetail }) {
  const { t } = useAppTranslation();
  const viewerId = useSessionOwnerId();
  const credits = useEventCredits(event);
  // Only adds a badge. It doesn't keep the section on the page when there are no credits and the
  // viewer isn't a promoter.
  const isPartner = useApprovedPartnerEventAttribution(event.eventId, event.organizerId);
  const { isPromoter } = useIsEventPromoter(event.eventId);
  // Hooks can't be called conditionally, so for people who aren't promoters the hook still runs,
  // but with null in place of a viewer.
  const referrals = usePromoterReferralCount(event.eventId, isPromoter ? viewerId : null);
  // A promoter sees the section even without credits, because the referral rows must still have a
  // place. For others, no credits means no section, and that includes the message button.
  if (credits.length === 0 && !isPromoter) return null;

  // In each credit, `entity` is what a press opens and `follow` is what the button follows. If
  // `entity` is undefined, `follow` takes its place, so a credit with only `follow` can still be
  // opened. The key joins the label and the name, so one person credited in two roles gets two
  // different keys. The share row also needs a signed-in viewer, whose ID goes into the link
  // action, and an audience that allows sharing.
  return (
    <PageSection title={t('eventDetail.credit.title')} testID="event-credits">
      {isPartner && <Badge icon="ribbon-outline" label={t('eventDetail.credit.partner')} />}
      <ListGroup>
        {credits.map(({ labelKey, name, avatarUrl, follow, entity = follow }) => (
          <ListRow
            key={`${labelKey}:${name}`}
            title={name}
            subtitle={t(labelKey)}
            numberOfLines={2}
            onPress={entity && openerOfSubject(router, { ...entity, displayName: name })}
            testID={`event-credit-${entity?.subjectType}`}
            leading={<Avatar uri={avatarUrl} name={name} size={38} />}
            action={follow && <FollowButton compact {...follow} displayName={name} avatarUrl={avatarUrl} />}
          />
        ))}
        {isPromoter && (
          <ListRow
            icon="megaphone-outline"
            title={t('eventDetail.credit.referrals')}
            value={String(referrals)}
          />
        )}
        {isPromoter && viewerId && canShareEvent({ visibility: event.audience }) && (
          <ListRow
            icon="share-outline"
            title={t('eventDetail.credit.shareLink')}
            onPress={() => void sharePromoterEventLink(toEventShareSurface(event), viewerId)}
          />
        )}
      </ListGroup>
      <StartMessageButton
        recipientUserId={event.hostUserId}
        label={t('messaging.messageHost')}
        tone="secondary"
      />
    </PageSection>
  );
}
