import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { IconButton } from '@design/buttons/IconButton';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

const BUTTON_SIZE = MOBILE_MIN_TOUCH_TARGET;
const PADDING = 12;
const FADE_DISTANCE = 70;

interface EventTopBarProps {
  title: string;
  scrollY: Animated.Value;
  /** The picture's lower edge, in points from the top of the page. The bar becomes opaque when this edge reaches it. */
  solidAt: number;
  onBack: () => void;
  onOpenMoreMenu: () => void;
}

export function EventTopBar({ title, scrollY, solidAt, onBack, onOpenMoreMenu }: EventTopBarProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const paddingTop = useSafeAreaInsets().top + PADDING;
  const end = solidAt - paddingTop - BUTTON_SIZE - 8;
  const opacity = scrollY.interpolate({
    inputRange: [end - FADE_DISTANCE, end],
    outputRange: [0, 1],
    extrapolate: 'clamp',
  });

  const [isSolid, setSolid] = useState(false);
  useEffect(() => {
    const listener = scrollY.addListener(({ value }) => setSolid(value > end - FADE_DISTANCE / 2));
    return () => scrollY.removeListener(listener);
  }, [scrollY, end]);
  const variant = isSolid ? 'surface' : 'photo';

  return (
    <View style={[styles.bar, { paddingTop }]}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, { opacity }]} />
      <IconButton
        icon="chevron-back"
        variant={variant}
        size={BUTTON_SIZE}
        accessibilityLabel={t('a11y.goBack')}
        onPress={onBack}
      />
      <Animated.View aria-hidden style={[styles.title, { opacity }]}>
        <Text variant="cardTitle" numberOfLines={1}>
          {title}
        </Text>
      </Animated.View>
      <IconButton
        icon="ellipsis-horizontal"
        variant={variant}
        size={BUTTON_SIZE}
        accessibilityLabel={t('eventDetail.more.title')}
        onPress={onOpenMoreMenu}
      />
    </View>
  );
}

const sheet = StyleSheet.create({
  bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingBottom: 8,
    paddingHorizontal: 16,
  },
  backdrop: {
    backgroundColor: Colors.v3Canvas,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.divider,
  },
  title: { flex: 1 },
});
