/*
 * Lists the artists of an event, each with an avatar, a role and a follow button. The artists are
 * looked up by event ID through a hook, and the section stays away while there are none. Rows can
 * be pressed only if the caller passes `onOpenArtist`. Following is handled inside FollowButton,
 * so this code keeps no state of its own.
 */
import { Avatar } from '@design/media/Avatar';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import type { Translate } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FollowButton } from '@/components/social/FollowButton';
import { capitalize } from '@/core/text/words';
import { isOneOf } from '@/core/values/read';
import type { EventArtistCredit } from '@/domain/entities/eventCredits';
import { isEventOwner } from '@/domain/event-detail/eventDetail';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useEventArtistLineup } from '@/hooks/event-detail/eventFacts';

import { PageSection } from '../frame/PageSection';

interface EventArtistLineupSectionProps {
  eventId: string;
  /**
   * Receives the whole credit, not just the ID. Without it, a row gets neither a press handler nor
   * the label that announces it as something to open.
   */
  onOpenArtist?: (artist: EventArtistCredit) => void;
}

/**
 * Each entry needs a text under `eventDetail.lineup.roles`, because the key is built from the role
 * itself. `as const` makes the list usable as a type as well as a value.
 */
const TRANSLATED_ROLES = ['headliner', 'support', 'opener'] as const;

/** Roles are free text. Only the usual roles have a translation. */
function describeRole(role: string, t: Translate): string {
  // `isOneOf` also narrows the free text to one of the listed roles, which lets the translation
  // key type-check.
  if (isOneOf(role, TRANSLATED_ROLES)) return t(`eventDetail.lineup.roles.${role}`);
  // Other roles are made readable but stay in the language they were written in. A run of spaces
  // or underscores counts as one break, so 'special_guest' and 'special _ guest' both split into
  // 'special' and 'guest', and are joined again with one space.
  return role
    .split(/[\s_]+/)
    .map(capitalize)
    .join(' ');
}

export function EventArtistLineupSection({ eventId, onOpenArtist }: EventArtistLineupSectionProps) {
  const { t } = useAppTranslation();
  const viewerId = useSessionOwnerId();
  const { artists } = useEventArtistLineup(eventId);
  // Return only after the hooks above, because React needs the same hooks in the same order on
  // every render.
  if (artists.length === 0) return null;

  const labels = {
    follow: t('eventDetail.lineup.followArtist'),
    following: t('eventDetail.lineup.followingArtist'),
  };
  // The follow button is left out when `isEventOwner` matches the viewer with the user who claimed
  // the artist, so people aren't asked to follow themselves. The `entityId` serves as the row's
  // key, so it must be unique within the lineup.
  return (
    <PageSection title={t('eventDetail.lineup.title')} testID="event-artist-lineup">
      <ListGroup>
        {artists.map((artist) => {
          const { entityId, name, avatarUrl } = artist;
          return (
            <ListRow
              key={entityId}
              title={artist.isVerified ? `${name} ✓` : name}
              subtitle={artist.performanceRole && describeRole(artist.performanceRole, t)}
              numberOfLines={1}
              leading={<Avatar uri={avatarUrl} name={name} size={38} />}
              accessibilityLabel={onOpenArtist && t('eventDetail.lineup.openArtist', { name })}
              onPress={onOpenArtist && (() => onOpenArtist(artist))}
              testID={`event-artist-link-${entityId}`}
              action={
                !isEventOwner(viewerId, artist.claimedByUserId) && (
                  <FollowButton
                    compact
                    subjectType="artist"
                    subjectKey={entityId}
                    publicEntityId={entityId}
                    displayName={name}
                    avatarUrl={avatarUrl ?? undefined}
                    labels={labels}
                    testID={`event-artist-follow-${entityId}`}
                  />
                )
              }
            />
          );
        })}
      </ListGroup>
    </PageSection>
  );
}
