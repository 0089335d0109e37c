import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';

import { OravineGlow } from '@design/tokens/brandPalette';
import { APP_DISPLAY_NAME } from '@i18n/copy/brand';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { buildShareQrDrawing } from '@/domain/share/qrDrawing';

import { CardLink, CardText } from './cardParts';

const CARD_SIZE = 1080;
const SIDE_MARGIN = 130;
const CODE_SIZE = 582;

export function EventShareQrPreview({ url, size = 200 }: { url: string; size?: number }) {
  const { edge, path } = useMemo(() => buildShareQrDrawing(url), [url]);
  return (
    <View style={[styles.frame, { borderRadius: size / 16 }]}>
      <Svg width={size} height={size} viewBox={`0 0 ${edge} ${edge}`}>
        <Rect width={edge} height={edge} fill="#FFFFFF" />
        <Path d={path} fill="#0B0F0C" />
      </Svg>
    </View>
  );
}

export function EventShareQrCard({ url, title }: { url: string; title: string }) {
  const { t } = useAppTranslation();
  return (
    <View style={styles.card}>
      <CardText variant="accent">{APP_DISPLAY_NAME}</CardText>
      <CardText variant="heading" numberOfLines={2} style={styles.title}>
        {title}
      </CardText>
      <EventShareQrPreview url={url} size={CODE_SIZE} />
      <CardText variant="caption" style={styles.hint}>
        {t('share.qr.scanToOpen', { app: APP_DISPLAY_NAME })}
      </CardText>
      <CardLink url={url} style={styles.link} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: CARD_SIZE,
    height: CARD_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    paddingHorizontal: SIDE_MARGIN,
    backgroundColor: OravineGlow.bg,
  },
  frame: { overflow: 'hidden', backgroundColor: '#FFFFFF' },
  title: { textAlign: 'center' },
  hint: { color: OravineGlow.text },
  link: { fontSize: 24 },
});
