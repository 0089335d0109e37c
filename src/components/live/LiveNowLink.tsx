import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { PulseLiveSession } from '@/domain/live/liveSession';

import { describeLiveNow, PulseLiveNowBadge } from './PulseLiveNowBadge';

export function LiveNowLink({ session, testID }: { session: PulseLiveSession; testID: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  return (
    <Touchable
      accessibilityLabel={describeLiveNow(session, t)}
      onPress={() => router.push({ pathname: '/pulse/live/[sessionId]', params: { sessionId: session.id } })}
      style={styles.link}
    >
      <PulseLiveNowBadge session={session} testID={testID} />
    </Touchable>
  );
}

const styles = StyleSheet.create({ link: { minHeight: 44, justifyContent: 'center' } });
