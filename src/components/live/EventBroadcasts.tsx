import { useRouter } from 'expo-router';

import { Badge } from '@design/surfaces/Badge';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { resolveLiveSessionDisplayTitle } from '@/domain/live/liveMetadata';
import { useActiveLiveSessions } from '@/hooks/live/useActiveLiveSessions';
import { useHostNames } from '@/hooks/live/useHostNames';
import { useReloadOnReturn } from '@/hooks/reads/useReloadOnReturn';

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
  const nameHost = useHostNames(
    eventId,
    shown.map(({ createdBy }) => createdBy),
  );
  if (shown.length === 0) return null;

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
