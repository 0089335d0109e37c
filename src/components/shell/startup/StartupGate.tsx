import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { LiveText } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { Colors } from '@design/tokens/colors';
import { APP_DISPLAY_NAME } from '@i18n/copy/brand';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { brandAssets } from '@/domain/imagery/catalog/brandAssets';

const PATIENCE_MS = 8000;

interface StartupGateProps {
  hasFailed: boolean;
  onRetry: () => void;
}

export function StartupGate({ hasFailed, onRetry }: StartupGateProps) {
  const { t } = useAppTranslation();
  const [isSlow, setSlow] = useState(false);

  useEffect(() => {
    if (isSlow) return;
    const timer = setTimeout(() => setSlow(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [isSlow]);

  function retry() {
    setSlow(false);
    onRetry();
  }

  return (
    <View accessibilityViewIsModal style={styles.gate} testID="startup-gate">
      <Image source={brandAssets.splashIcon.src} style={styles.mark} aria-hidden />
      <View style={styles.below}>
        <Text variant="screenTitle" color="brandMint">
          {APP_DISPLAY_NAME}
        </Text>
        {isSlow || hasFailed ? (
          <>
            <LiveText role="alert" variant="body" color="v3TextSecondary" style={styles.help}>
              {t('startup.slow')}
            </LiveText>
            <OvActionButton label={t('common.tryAgain')} onPress={retry} style={styles.retry} />
          </>
        ) : null}
      </View>
    </View>
  );
}

const MARK_SIZE = 140;

const styles = StyleSheet.create({
  gate: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.ovBg,
  },
  mark: { width: MARK_SIZE, height: MARK_SIZE },
  below: { position: 'absolute', top: '50%', alignItems: 'center', gap: 12, marginTop: MARK_SIZE / 2 + 12 },
  help: { maxWidth: 280, textAlign: 'center' },
  retry: { minWidth: 180 },
});
