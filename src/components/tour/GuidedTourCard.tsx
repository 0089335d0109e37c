import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { IconButton } from '@design/buttons/IconButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { useResponsive } from '@design/layout/useResponsive';
import { LiveRegion } from '@design/states/LiveRegion';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { type GuidedTourStep, resolveTourCardTop, type TourAnchor } from '@/domain/shell/guidedTour';

const USUAL_CARD_HEIGHT = 200;
const RING_MARGIN = 4;

interface GuidedTourCardProps {
  stepId: GuidedTourStep['id'];
  number: number;
  total: number;
  anchor: TourAnchor | undefined;
  isLast: boolean;
  onNext: () => void;
  onBack: (() => void) | undefined;
  onClose: () => void;
}

/**
 * Covers the whole window, because the positions of controls are measured relative to it. The app below stays usable.
 */
export function GuidedTourCard(props: GuidedTourCardProps) {
  const { stepId, number, total, anchor, isLast, onNext, onBack, onClose } = props;
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { width, height } = useResponsive();
  const insets = useSafeAreaInsets();
  const [cardHeight, setCardHeight] = useState(USUAL_CARD_HEIGHT);
  const top = resolveTourCardTop(height, cardHeight, insets.top, insets.bottom, anchor);

  const title = t(`quickTour.steps.${stepId}.title`);
  const body = t(`quickTour.steps.${stepId}.body`);
  const ring = anchor && {
    left: anchor.x - RING_MARGIN,
    top: anchor.y - RING_MARGIN,
    width: anchor.width + 2 * RING_MARGIN,
    height: anchor.height + 2 * RING_MARGIN,
  };

  return (
    <View style={styles.window}>
      {ring && <View style={[styles.ring, ring]} testID="guided-tour-highlight" />}
      <LiveRegion
        says={[title, body]}
        role="dialog"
        aria-label={t('profileTab.quickTour')}
        onLayout={({ nativeEvent }) => setCardHeight(nativeEvent.layout.height)}
        style={[styles.card, { top, width: width - 32 }]}
        testID="guided-tour-card"
      >
        <View style={styles.topRow}>
          <OvEyebrow>{t('quickTour.progress', { number, total })}</OvEyebrow>
          <IconButton icon="close" size={32} accessibilityLabel={t('quickTour.end')} onPress={onClose} />
        </View>
        <Text role="heading" variant="sectionHeading">
          {title}
        </Text>
        <Text variant="body" color="v3TextSecondary">
          {body}
        </Text>
        <View style={styles.actions}>
          {onBack && (
            <OvActionButton
              tone="secondary"
              label={t('common.back')}
              onPress={onBack}
              style={styles.action}
            />
          )}
          <OvActionButton
            label={t(isLast ? 'common.done' : 'common.next')}
            onPress={onNext}
            style={styles.action}
          />
        </View>
      </LiveRegion>
    </View>
  );
}

const sheet = StyleSheet.create({
  window: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    overflow: 'hidden',
    pointerEvents: 'box-none',
  },
  ring: {
    position: 'absolute',
    borderRadius: 24,
    borderWidth: 2,
    borderColor: Colors.v3Accent,
    // A shadow this wide dims the whole screen except for the highlighted control.
    boxShadow: '0 0 0 4000px rgba(0, 0, 0, 0.55)',
    pointerEvents: 'none',
  },
  card: {
    position: 'absolute',
    gap: 4,
    padding: 18,
    paddingTop: 12,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: Colors.ovBorder,
    backgroundColor: Colors.bgSurfaceRaised,
  },
  topRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  actions: { flexDirection: 'row', gap: 10, marginTop: 12 },
  action: { flex: 1 },
});
