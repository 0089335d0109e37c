import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { LiveText } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
import type { Translate } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import { resolveLiveSessionDisplayTitle } from '@/domain/live/liveMetadata';
import type { PulseLiveSession } from '@/domain/live/liveSession';
import { filterLiveSessionsForQuery } from '@/domain/search/results/liveResults';

const MAX_SESSIONS = 10;

interface LiveSearchSectionProps {
  query: string;
  sessions: readonly PulseLiveSession[];
  isLoading: boolean;
  failed: boolean;
  hasCity: boolean;
  onOpenSession?: (sessionId: string) => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

function describeStatus({ hasCity, isLoading, failed, query }: LiveSearchSectionProps, count: number) {
  if (!hasCity) return 'noCity';
  if (count > 0) return null;
  if (isLoading) return 'loading';
  if (failed) return 'unavailable';
  return query.trim() ? 'emptyQuery' : 'empty';
}

export function LiveSearchSection(props: LiveSearchSectionProps) {
  const { t } = useAppTranslation();
  const sessions = filterLiveSessionsForQuery(props.sessions, props.query).slice(0, MAX_SESSIONS);
  const status = describeStatus(props, sessions.length);

  return (
    <View style={props.style} testID={props.testID}>
      <Text role="heading" variant="action">
        {t('home.searchOverlay.live.title')}
      </Text>
      {status ? (
        <LiveText variant="body" color="v3TextSecondary" style={sheet.status}>
          {t(`home.searchOverlay.live.${status}`)}
        </LiveText>
      ) : (
        sessions.map((session) => (
          <LiveRow key={session.id} session={session} onOpen={props.onOpenSession} t={t} />
        ))
      )}
    </View>
  );
}

interface LiveRowProps {
  session: PulseLiveSession;
  onOpen: ((sessionId: string) => void) | undefined;
  t: Translate;
}

function LiveRow({ session, onOpen, t }: LiveRowProps) {
  const styles = useEditionStyles(sheet);
  const { id, caption, viewerCount } = session;
  const badge = t('home.searchOverlay.live.badge');
  const title = resolveLiveSessionDisplayTitle(session) ?? t('live.state.liveTitle');
  const watching = viewerCount > 0 ? t('home.searchOverlay.live.watching', { count: viewerCount }) : '';
  const note = joinLine(caption, watching);

  return (
    <Touchable
      disabled={!onOpen}
      accessibilityLabel={[badge, title, watching].filter(Boolean).join(', ')}
      onPress={() => onOpen?.(id)}
      style={styles.row}
      testID="search-live-session"
    >
      <Text variant="eyebrow" color="v3Accent" style={styles.badge}>
        {badge}
      </Text>
      <View style={styles.texts}>
        <Text variant="cardTitle" numberOfLines={1}>
          {title}
        </Text>
        {note ? (
          <Text variant="supporting" color="v3TextMuted" numberOfLines={1}>
            {note}
          </Text>
        ) : null}
      </View>
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  status: { paddingVertical: 12 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: MOBILE_MIN_TOUCH_TARGET,
    paddingVertical: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.divider,
  },
  badge: { fontWeight: '700' },
  texts: { flex: 1, gap: 2 },
});
