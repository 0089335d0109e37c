/*
 * Draws one of the creator's broadcasts as a card with its title, badge, city, times and number of
 * clips. Whether the session is live decides nearly everything else: a live one shows its own name
 * and offers to resume or end, while any other gets a recap title and offers to add details. The
 * card changes nothing itself and hands the session to the parent's callbacks.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Badge } from '@design/surfaces/Badge';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatShortDateTime } from '@/core/format/dateText';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveLocalizedCityDisplayName } from '@/domain/geography/localizedCityNames';
import { DEFAULT_LIVE_SESSION_TITLE } from '@/domain/live/host/goLiveEntry';
import type { PulseLiveSession } from '@/domain/live/liveSession';
import { resolveLiveSessionDisplayBadge } from '@/domain/live/managedLiveSessions';

/**
 * The callbacks get the whole session, so one function can serve every card in a list.
 */
type OnSession = (session: PulseLiveSession) => void;

interface ManageLiveSessionCardProps {
  session: PulseLiveSession;
  /** The broadcast is still marked as live, but has sent no heartbeat for a while. */
  isStale?: boolean;
  /**
   * A missing callback removes its button. Even when it is given, the button depends on the
   * status: resume and end need a live session, details one that isn't live.
   */
  onResumeLive?: OnSession;
  onAddDetails?: OnSession;
  onEndLive?: OnSession;
  /**
   * Marks the end button as busy. The resume button doesn't react to it.
   */
  isEnding?: boolean;
}

export const ManageLiveSessionCard = memo(function ManageLiveSessionCard({
  session,
  isStale = false,
  onResumeLive,
  onAddDetails,
  onEndLive,
  isEnding,
}: ManageLiveSessionCardProps) {
  const { t, language } = useAppTranslation();
  const { id, clipCount, endedAt } = session;
  // Only the exact status "live" counts, and a stale session still has it. It therefore keeps its
  // resume and end buttons and gets the warning in addition.
  const isLive = session.status === 'live';
  // Trimming turns a title of nothing but spaces into an empty one, which then gets the default
  // title below.
  const name = session.title.trim();
  // A session with 2 clips is titled as a recap, one with 0 as a scene moment. This title is used
  // once the session is no longer live, when its own name isn't shown.
  const recapTitle = clipCount > 0 ? 'liveSessionRecapTitle' : 'liveSessionSceneMomentTitle';
  // The default title is stored with the session as fixed text, so it is recognised here and
  // replaced by its translation. The comparison is exact, and a name that differs in a single
  // letter is shown as the creator wrote it.
  const liveTitle =
    name === '' || name === DEFAULT_LIVE_SESSION_TITLE
      ? t('create.manageExtras.liveSessionDefaultTitle')
      : name;

  // The end time joins the line only when `endedAt` is set. The badge gets `isStale` as well, so
  // its label can differ from that of a healthy live session.
  return (
    <Card style={styles.card} testID={`manage-live-${id}`}>
      <View style={styles.top}>
        <Text variant="cardTitle" numberOfLines={1} style={styles.title}>
          {isLive ? liveTitle : t(`create.manageExtras.${recapTitle}`)}
        </Text>
        <Badge
          tone={isLive ? 'live' : 'neutral'}
          label={t(resolveLiveSessionDisplayBadge(session, isStale))}
        />
      </View>
      {isLive && isStale && (
        <Text variant="supporting" color="createWarning">
          {t('create.manageExtras.liveSessionStaleWarning')}
        </Text>
      )}
      <Text variant="supporting" color="v3TextSecondary">
        {resolveLocalizedCityDisplayName(session.cityKey, t)}
      </Text>
      <Text variant="supporting" color="v3TextSecondary">
        {joinLine(
          formatShortDateTime(session.startedAt, language),
          endedAt && t('create.manage.liveEndedAt', { time: formatShortDateTime(endedAt, language) }),
        )}
      </Text>
      <Text variant="supporting" color="v3TextSecondary">
        {t('create.manage.clipCount', { count: clipCount })}
      </Text>
      {isLive && onResumeLive && (
        <OvActionButton
          label={t('create.manageExtras.resumeLive')}
          onPress={() => onResumeLive(session)}
          testID={`manage-live-${id}-resume`}
        />
      )}
      {!isLive && onAddDetails && (
        <OvActionButton
          label={t('create.manageExtras.addLiveDetails')}
          onPress={() => onAddDetails(session)}
          testID={`manage-live-${id}-details`}
        />
      )}
      {isLive && onEndLive && (
        <OvActionButton
          tone="secondary"
          label={t('create.manageExtras.endLiveSession')}
          busy={isEnding}
          onPress={() => onEndLive(session)}
          testID={`manage-live-${id}-end`}
        />
      )}
    </Card>
  );
});

/**
 * The title takes the free width of the row and is cut to one line, so a long name can't push the
 * badge out.
 */
const styles = StyleSheet.create({
  card: { marginBottom: 12 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1 },
});
