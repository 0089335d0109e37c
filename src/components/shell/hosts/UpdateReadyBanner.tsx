import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvChip } from '@design/buttons/OvChip';
import { LiveRegion } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { captureError } from '@/core/telemetry/captureError';
import { restartWithUpdate, useIsUpdateReady } from '@/platform/app/appUpdates';

export function UpdateReadyBanner() {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const insets = useSafeAreaInsets();
  const isReady = useIsUpdateReady();
  const [phase, setPhase] = useState<'offered' | 'putOff' | 'restarting'>('offered');
  if (!isReady || phase === 'putOff') return null;

  function restart() {
    setPhase('restarting');
    restartWithUpdate().catch((error: unknown) => {
      captureError(error, { feature: 'app', source: 'UpdateReadyBanner.reloadAsync' });
      setPhase('offered');
    });
  }

  return (
    <LiveRegion
      says={[t('updates.readyTitle')]}
      style={[styles.banner, { top: insets.top + 8 }]}
      testID="update-ready-banner"
    >
      <Text variant="navigation" numberOfLines={2} style={styles.title}>
        {t('updates.readyTitle')}
      </Text>
      <View style={styles.actions}>
        <GhostButton
          label={t('updates.later')}
          onPress={() => setPhase('putOff')}
          testID="update-ready-later"
        />
        <OvChip
          selected
          label={t('updates.restart')}
          busy={phase === 'restarting'}
          onPress={restart}
          testID="update-ready-restart"
        />
      </View>
    </LiveRegion>
  );
}

const sheet = StyleSheet.create({
  banner: {
    position: 'absolute',
    left: 12,
    right: 12,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 4,
    padding: 8,
    paddingLeft: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: Colors.ovBorder,
    backgroundColor: Colors.bgSurfaceRaised,
    boxShadow: '0 6px 20px rgba(0, 0, 0, 0.3)',
  },
  // If there is less room than this, the buttons wrap below the title.
  title: { flexGrow: 1, flexBasis: 140, paddingVertical: 4 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
