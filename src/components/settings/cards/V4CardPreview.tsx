/*
 * Draws a sample card with the member's current preferences, for a surface picked in a rail above
 * it. The picked surface is local state and changes no setting. It selects the preferences to
 * apply, and these pass to the sample card, which works out its frame, its accent and the parts it
 * shows. A change in surface or preferences makes the card fade in again.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { ChoiceRail } from '@design/choices/ChoiceRail';
import { animateTo } from '@design/motion/animateTo';
import { useReducedMotion } from '@design/motion/useReducedMotion';
import { resolveV4CardAccent } from '@design/surfaces/cardPreferenceStyles';
import { Text } from '@design/text/Text';
import { useEditionColors } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isOneOf } from '@/core/values/read';
import {
  resolveV4MediaAspectRatio,
  shouldDisplayV4Media,
  V4_CARD_SURFACES,
  type V4CardPreferences,
} from '@/domain/settings/cardPreferences';
import { useV4SurfacePreferences } from '@/hooks/settings/useV4SurfacePreferences';

/**
 * 'home' is added here because it is not among the surfaces with a layout of their own.
 */
const SURFACES = ['home', ...V4_CARD_SURFACES] as const;
type Surface = (typeof SURFACES)[number];

const FADE_FROM = 0.55;
const FADE_MS = 180;
const COMPACT_IMAGE_WIDTH = 86;
/**
 * Must have an entry for each layout, as the card looks its sizes up without a fallback.
 */
const LOOKS = {
  compact: { borderRadius: 14, padding: 14, titleSize: 17 },
  standard: { borderRadius: 20, padding: 14, titleSize: 17 },
  text: { borderRadius: 20, padding: 14, titleSize: 17 },
  featured: { borderRadius: 24, padding: 18, titleSize: 22 },
} as const;

export function V4CardPreview() {
  const { t } = useAppTranslation();
  const [surface, setSurface] = useState<Surface>('home');
  // Home passes undefined, as it has no surface entry to look up.
  const preferences = useV4SurfacePreferences(surface === 'home' ? undefined : surface);

  return (
    <View style={styles.preview} testID="card-preview">
      <Text role="heading" variant="cardTitle">
        {t('v4Cards.previewHeading')}
      </Text>
      <Text variant="supporting" color="v3TextSecondary">
        {t('v4Cards.previewDisclosure')}
      </Text>
      <ChoiceRail
        bleeds
        label={t('v4Cards.previewHeading')}
        choices={SURFACES.map((value) => ({ value, label: t(`v4Cards.previewSurface.${value}`) }))}
        value={surface}
        onChange={setSurface}
      />
      <SampleCard surface={surface} preferences={preferences} />
    </View>
  );
}

/**
 * Returns an opacity that dips to 0.55 and climbs back to 1 in 180 ms whenever `state` changes.
 * The effect also runs on mount, so the card fades in when first shown. With reduced motion the
 * value is set to 1 and the duration is 0, so no dip is seen.
 */
function useFadeOnChange(state: string) {
  const isStill = useReducedMotion();
  // The lazy initialiser creates the animated value once. A new one per render would cut the view
  // off from the running animation.
  const [opacity] = useState(() => new Animated.Value(1));

  useEffect(() => {
    opacity.setValue(isStill ? 1 : FADE_FROM);
    const fade = animateTo(opacity, 1, isStill ? 0 : FADE_MS);
    fade.start();
    // Stops the old fade before the next begins, and on unmount, so two never drive the same
    // value.
    return () => fade.stop();
  }, [opacity, isStill, state]);
  return opacity;
}

function SampleCard({ surface, preferences }: { surface: Surface; preferences: V4CardPreferences }) {
  const { t } = useAppTranslation();
  const colors = useEditionColors();
  const { layout, mediaRatio } = preferences;
  // Serialising compares by content. A new preferences object with equal fields gives the same
  // string and does not restart the fade, while one changed field does.
  const opacity = useFadeOnChange(JSON.stringify([surface, preferences]));
  const accent = resolveV4CardAccent(colors, preferences, 'community');
  // `titleSize` is not a view style, so it is split off and the rest goes to the frame. For
  // 'featured' the frame gets radius 24 and padding 18, and the title gets size 22 with a line
  // height of 22 * 1.3 = 28.6.
  const { titleSize, ...frame } = LOOKS[layout];
  const isCompact = layout === 'compact';

  // The surface can hide parts that the preferences allow: 'room' has no image, the category
  // appears on 'home' and 'creator', and the save action on 'home' and 'pulse'. Turning on a
  // switch may therefore leave the preview unchanged. Titles stop after two lines, except in the
  // 'text' layout.
  return (
    <Animated.View
      style={[
        styles.card,
        isCompact && styles.sideBySide,
        frame,
        { opacity, borderColor: accent, backgroundColor: colors.bgSurfaceRaised },
      ]}
      testID="card-preview-card"
    >
      {surface !== 'room' && shouldDisplayV4Media(preferences) ? (
        <View
          style={[
            styles.image,
            isCompact ? { width: COMPACT_IMAGE_WIDTH } : styles.fullWidth,
            { aspectRatio: resolveV4MediaAspectRatio(mediaRatio), backgroundColor: colors.v3Control },
          ]}
        >
          <View style={[styles.outline, { borderColor: accent }]} />
          <Text variant="metadata" color="v3TextMuted">
            {mediaRatio}
          </Text>
        </View>
      ) : null}
      <View style={styles.texts}>
        {preferences.showCategory && isOneOf(surface, ['home', 'creator']) ? (
          <Text variant="metadata" color="v3TextSecondary">
            {t('v4Cards.previewCategory')}
          </Text>
        ) : null}
        <Text
          variant="cardTitle"
          numberOfLines={layout === 'text' ? undefined : 2}
          style={{ fontSize: titleSize, lineHeight: titleSize * 1.3 }}
        >
          {t('v4Cards.previewTitle')}
        </Text>
        <Text variant="supporting" color="v3TextSecondary">
          {t('v4Cards.previewMeta')}
        </Text>
        {preferences.showSaveAction && isOneOf(surface, ['home', 'pulse']) ? (
          <Text variant="chip" color="v3Accent">
            {t('v4Cards.previewSave')}
          </Text>
        ) : null}
      </View>
    </Animated.View>
  );
}

/**
 * The image height stays between 64 and 180 whatever ratio is chosen, so a narrow or wide card
 * keeps a usable picture area.
 */
const styles = StyleSheet.create({
  preview: { gap: 10 },
  card: { gap: 12, borderWidth: 1 },
  sideBySide: { flexDirection: 'row' },
  image: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 64,
    maxHeight: 180,
    borderRadius: 10,
  },
  fullWidth: { width: '100%' },
  outline: { width: 34, height: 22, borderWidth: 1.5, borderRadius: 5, opacity: 0.5 },
  texts: { flex: 1, gap: 4 },
});
