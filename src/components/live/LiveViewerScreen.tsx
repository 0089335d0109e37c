import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { IconButton } from '@design/buttons/IconButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { Touchable } from '@design/buttons/Touchable';
import { KeyboardAvoider } from '@design/keyboard/KeyboardAvoider';
import { resolveTopSafePadding } from '@design/layout/safeArea';
import { Avatar } from '@design/media/Avatar';
import { LiveRegion } from '@design/states/LiveRegion';
import { LoadingState } from '@design/states/LoadingState';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { AlwaysDark } from '@design/theme/AlwaysDark';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { firstNonBlank } from '@/core/text/trim';
import { resolveLiveSessionDisplayCaption, resolveLiveSessionDisplayTitle } from '@/domain/live/liveMetadata';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useLiveViewer } from '@/hooks/live/useLiveViewer';
import { useEscape } from '@/hooks/shell/useEscape';
import { useOpenMember } from '@/hooks/shell/useOpenMember';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { LiveVideoView } from '@/platform/live/LiveVideoView';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { LiveEndedPanel } from './LiveEndedPanel';
import { LiveReactionButtons, LiveReactionRow } from './LiveReactions';
import { LiveSessionEventChat } from './LiveSessionEventChat';

const SHADE = ['rgba(0, 0, 0, 0)', 'rgba(0, 0, 0, 0.8)'] as const;

type Viewer = ReturnType<typeof useLiveViewer>;

function ViewerState({ viewer }: { viewer: Viewer }) {
  const { t } = useAppTranslation();
  const { requireAuthAction } = useRequireAuthAction();
  const { phase, title, detail, canRetry } = viewer.state;
  const isWaiting = phase === 'connecting' || phase === 'reconnecting' || phase === 'waiting';

  return (
    <LiveRegion says={[title, detail]} style={styles.state} testID={`live-state-${phase}`}>
      {isWaiting && <LoadingState variant="spinner" />}
      <Text role="heading" variant="photoTitle" color="v3PhotoText" style={styles.centred}>
        {title}
      </Text>
      <Text variant="body" color="v3PhotoText" style={styles.centred}>
        {detail}
      </Text>
      {canRetry && <OvActionButton label={t('common.retry')} onPress={viewer.retry} testID="live-retry" />}
      {phase === 'sign_in' && (
        <OvActionButton
          label={t('common.signIn')}
          onPress={() => void requireAuthAction(viewer.retry, { actionType: 'comment' })}
          testID="live-sign-in"
        />
      )}
    </LiveRegion>
  );
}

/** Leads to the host's profile, where viewers can report or block the host. */
function HostLink({ hostId, host, name }: { hostId: string; host: Viewer['host']; name: string }) {
  const { t } = useAppTranslation();
  const openMember = useOpenMember();
  const isMe = hostId === useSessionOwnerId();
  const person = (
    <>
      <Avatar uri={host?.avatarUrl} name={name} size={32} />
      <Text variant="label" color="v3PhotoText" numberOfLines={1} style={styles.hostName}>
        {name}
      </Text>
    </>
  );

  // The member's own profile is a tab, so opening it would leave the broadcast.
  if (isMe) return <View style={styles.host}>{person}</View>;
  return (
    <Touchable
      onPress={() => openMember({ ...host, userId: hostId })}
      accessibilityLabel={name || t('known.oravineMember')}
      style={styles.host}
      testID="live-viewer-host"
    >
      {person}
    </Touchable>
  );
}

export function LiveViewerScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const insets = useSafeAreaInsets();
  const leave = () => goBackOrHome(router);
  useEscape(leave);
  const viewer = useLiveViewer(useRouteParam('sessionId') ?? '');
  const { session, host, picture, state } = viewer;
  const hostName = firstNonBlank(host?.displayName, host?.username) ?? '';
  const title = session && resolveLiveSessionDisplayTitle(session);
  const caption = session && resolveLiveSessionDisplayCaption(session);
  const isOnAir = viewer.isConnected && state.phase !== 'ended';

  return (
    <AlwaysDark>
      <View style={styles.screen} testID="live-viewer-screen">
        {picture && state.phase !== 'ended' && (
          <View
            accessible
            accessibilityRole="image"
            accessibilityLabel={t('live.viewer.picture', { name: hostName })}
            style={StyleSheet.absoluteFill}
          >
            <LiveVideoView track={picture} style={StyleSheet.absoluteFill} />
          </View>
        )}

        <View style={[styles.top, { paddingTop: resolveTopSafePadding(insets.top, 8) }]}>
          <IconButton
            icon="chevron-back"
            variant="photo"
            accessibilityLabel={t('common.back')}
            onPress={leave}
            testID="live-viewer-back"
          />
          {session && <HostLink hostId={session.createdBy} host={host} name={hostName} />}
          {isOnAir && <Badge tone="live" label={t('live.viewer.badge')} style={styles.badge} />}
        </View>

        <KeyboardAvoider>
          <View style={styles.stage}>
            {state.phase === 'ended' ? (
              <LiveEndedPanel session={session} title={state.title} />
            ) : (
              <View style={styles.middle}>
                {/* While the connection is lost, the picture stands still. */}
                {(!picture || state.phase === 'reconnecting') && <ViewerState viewer={viewer} />}
              </View>
            )}

            {isOnAir && (
              <SchemeLinearGradient
                colors={SHADE}
                pointerEvents="box-none"
                style={[styles.bottom, { paddingBottom: Math.max(insets.bottom, 12) }]}
              >
                {viewer.isSilent && (
                  <OvActionButton
                    tone="secondary"
                    icon="volume-high-outline"
                    label={t('live.viewer.playSound')}
                    onPress={viewer.startSound}
                    testID="live-play-sound"
                  />
                )}
                <LiveReactionRow reactions={viewer.reactions} />
                {title && (
                  <Text variant="cardTitle" color="v3PhotoText" numberOfLines={2}>
                    {title}
                  </Text>
                )}
                {caption && (
                  <Text variant="supporting" color="v3PhotoText" numberOfLines={2}>
                    {caption}
                  </Text>
                )}
                <LiveReactionButtons onReact={viewer.react} />
                {session?.eventId ? (
                  <LiveSessionEventChat compact eventId={session.eventId} />
                ) : (
                  <Text variant="metadata" color="v3PhotoText">
                    {t('live.viewer.chatUnavailable')}
                  </Text>
                )}
              </SchemeLinearGradient>
            )}
          </View>
        </KeyboardAvoider>
      </View>
    </AlwaysDark>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'black' },
  top: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 16 },
  host: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  badge: { alignSelf: 'center' },
  hostName: { flexShrink: 1 },
  middle: { flex: 1, justifyContent: 'center' },
  state: { alignItems: 'center', gap: 10, padding: 24, backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  centred: { textAlign: 'center' },
  stage: { flex: 1, justifyContent: 'flex-end', overflow: 'hidden', pointerEvents: 'box-none' },
  bottom: { gap: 10, paddingTop: 48, paddingHorizontal: 16 },
});
