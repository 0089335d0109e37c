import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';

import { LiveRegion } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { SECOND_MS } from '@/core/time/durations';

export function LiveCountdownOverlay({ onComplete }: { onComplete: () => void }) {
  const { t } = useAppTranslation();
  const [left, setLeft] = useState(3);
  const complete = useEffectEvent(onComplete);

  useEffect(() => {
    if (left === 0) {
      complete();
      return undefined;
    }
    const timer = setTimeout(() => setLeft(left - 1), SECOND_MS);
    return () => clearTimeout(timer);
  }, [left]);

  const text = left > 0 ? String(left) : t('create.cameraComposer.startingLive');
  return (
    <LiveRegion
      says={[text]}
      accessibilityLiveRegion="assertive"
      style={styles.layer}
      testID="live-countdown"
    >
      <Text
        variant={left > 0 ? 'display' : 'photoTitle'}
        color="v3PhotoText"
        style={left > 0 && styles.number}
      >
        {text}
      </Text>
    </LiveRegion>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: 50,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  number: { fontSize: 120, lineHeight: 140 },
});
