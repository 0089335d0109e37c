import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { SafeSymbolView } from '@design/media/SafeSymbolView';
import { Text } from '@design/text/Text';
import { useEditionColors, useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useContextualTip } from '@/hooks/shell/useContextualTip';

interface OneTimeContextualTipProps {
  tipId: string;
  message: string;
  mode?: 'overlay' | 'inline';
  density?: 'regular' | 'compact';
  autoDismissMs?: number;
}

export function OneTimeContextualTip({
  tipId,
  message,
  mode = 'overlay',
  density = 'regular',
  autoDismissMs = 0,
}: OneTimeContextualTipProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const colors = useEditionColors();
  const { isDue, dismiss } = useContextualTip(tipId);
  const isCompact = density === 'compact';

  const expire = useEffectEvent(dismiss);
  useEffect(() => {
    if (!isDue || autoDismissMs <= 0) return;
    const timer = setTimeout(() => expire(), autoDismissMs);
    return () => clearTimeout(timer);
  }, [isDue, autoDismissMs]);

  if (!isDue) return null;
  return (
    <View
      role="summary"
      style={[styles.tip, styles[mode], styles[density]]}
      testID={`contextual-tip-${tipId}`}
    >
      <Text
        variant="navigation"
        color={isCompact ? 'v3TextSecondary' : 'v3Text'}
        maxFontSizeMultiplier={isCompact ? 1.4 : undefined}
        style={[styles.message, isCompact && styles.compactMessage]}
      >
        {message}
      </Text>
      <Touchable
        accessibilityLabel={t('quickTour.tips.dismiss')}
        hitSlop={8}
        onPress={dismiss}
        style={styles.close}
      >
        <SafeSymbolView
          name="xmark"
          size={isCompact ? 11 : 14}
          tintColor={colors.v3TextSecondary}
          fallback="×"
        />
      </Touchable>
    </View>
  );
}

const sheet = StyleSheet.create({
  tip: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  overlay: {
    position: 'absolute',
    bottom: 16,
    left: Spacing.screenPadding,
    right: Spacing.screenPadding,
    zIndex: 20,
  },
  inline: { marginTop: Spacing.cardGap },
  regular: {
    padding: 10,
    paddingLeft: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: Colors.brandMint,
    backgroundColor: Colors.bgSurfaceRaised,
  },
  compact: { marginBottom: 8 },
  message: { flex: 1 },
  compactMessage: { fontSize: 12, lineHeight: 16, fontWeight: '500' },
  close: { alignItems: 'center', justifyContent: 'center', minWidth: 32, minHeight: 32 },
});
