import { useRouter } from 'expo-router';

import { Badge } from '@design/surfaces/Badge';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { firstNonBlank } from '@/core/text/trim';
import { resolveLiveSessionDisplayTitle } from '@/domain/live/liveMetadata';
import { useActiveLiveSessions } from '@/hooks/live/useActiveLiveSessions';
import { useReloadOnReturn } from '@/hooks/reads/useReloadOnReturn';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { requireProfileAvatarSummaries } from '@/services/profile/avatarSummaries';

interface EventBroadcastsProps {
  eventId: string;
  blockedUserIds: ReadonlySet<string>;
  isVisible: boolean;
}

export function EventBroadcasts({ eventId, blockedUserIds, isVisible }: EventBroadcastsProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { sessions, refresh } = useActiveLiveSessions({ eventId, enabled: isVisible });
  useReloadOnReturn(refresh);
  const shown = sessions.filter(({ createdBy }) => !blockedUserIds.has(createdBy));
  const hostIds = shown.map(({ createdBy }) => createdBy);
  const hosts = useScopedValue(hostIds.join() || null, () => requireProfileAvatarSummaries(hostIds), {
    keepWithin: eventId,
  });
  if (shown.length === 0) return null;

  function nameHost(id: string) {
    const host = hosts.value?.get(id);
    return firstNonBlank(host?.displayName, host?.username);
  }

  return (
    <ListGroup>
      {shown.map((session) => (
        <ListRow
          key={session.id}
          icon="videocam"
          title={resolveLiveSessionDisplayTitle(session) ?? t('live.state.liveTitle')}
          subtitle={nameHost(session.createdBy)}
          trailing={<Badge tone="live" label={t('live.viewer.badge')} />}
          onPress={() =>
            router.push({ pathname: '/pulse/live/[sessionId]', params: { sessionId: session.id } })
          }
          testID={`event-broadcast-${session.id}`}
        />
      ))}
    </ListGroup>
  );
}
