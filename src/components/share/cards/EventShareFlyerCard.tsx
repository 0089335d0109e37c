import { useEffect } from 'react';
import { Image, StyleSheet, type TextStyle, View } from 'react-native';

import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { OravineGlow } from '@design/tokens/brandPalette';
import { BRAND_TAGLINE_SECONDARY } from '@i18n/copy/brand';

import { trimToNull } from '@/core/text/trim';
import { useFlyerImage } from '@/hooks/share/useFlyerImage';

import { BrandGradient, BrandMark, CardGroup, CardLink, CardText, STORY_CARD, StoryCard } from './cardParts';

export const FLYER_TEMPLATES = ['app', 'photo', 'editorial', 'minimal'] as const;
export type FlyerTemplate = (typeof FLYER_TEMPLATES)[number];

const PHOTO_SCRIM = ['rgba(0, 0, 0, 0)', 'rgba(0, 0, 0, 0.55)', 'rgba(0, 0, 0, 0.88)'];
const PHOTO_SCRIM_STOPS = [0, 0.45, 1] as const;

interface EventShareFlyerCardProps {
  title: string;
  whenLabel?: string;
  locationLabel?: string;
  imageUrl?: string | null;
  url?: string;
  template?: FlyerTemplate;
  onReadyChange?: (isReady: boolean) => void;
}

export function EventShareFlyerCard({
  title,
  whenLabel,
  locationLabel,
  imageUrl,
  url,
  template = 'photo',
  onReadyChange,
}: EventShareFlyerCardProps) {
  const uri = template === 'minimal' ? null : trimToNull(imageUrl);
  const { status, onLoad, onError } = useFlyerImage(uri);
  const isReady = status !== 'loading';
  useEffect(() => onReadyChange?.(isReady), [isReady, onReadyChange]);

  const ink: TextStyle | undefined = template === 'minimal' ? styles.darkInk : undefined;
  const picture = (
    <View style={[styles.picture, styles[`${template}Picture`]]}>
      <BrandGradient />
      <BrandMark size={320} />
      {uri && status !== 'failed' && (
        <Image source={{ uri }} onLoad={onLoad} onError={onError} style={StyleSheet.absoluteFill} />
      )}
    </View>
  );
  const details = (
    <CardGroup>
      <CardText
        variant="title"
        numberOfLines={template === 'app' || template === 'photo' ? 3 : 5}
        style={ink}
      >
        {title}
      </CardText>
      {trimToNull(whenLabel) && (
        <CardText variant="accent" numberOfLines={2} style={ink}>
          {whenLabel}
        </CardText>
      )}
      {trimToNull(locationLabel) && (
        <CardText numberOfLines={2} style={ink}>
          {locationLabel}
        </CardText>
      )}
    </CardGroup>
  );
  const link = url ? <CardLink url={url} style={ink} /> : null;

  if (template === 'app') {
    return (
      <StoryCard>
        {picture}
        {details}
        <View style={styles.footer}>
          <CardText variant="accent">{BRAND_TAGLINE_SECONDARY}</CardText>
          {link}
        </View>
      </StoryCard>
    );
  }

  return (
    <View style={[styles.card, template === 'minimal' && styles.mint]}>
      {picture}
      {template === 'photo' && (
        <SchemeLinearGradient
          colors={PHOTO_SCRIM}
          locations={PHOTO_SCRIM_STOPS}
          style={StyleSheet.absoluteFill}
        />
      )}
      <View style={[styles.texts, template === 'photo' && styles.bottom]}>
        {details}
        {link}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...STORY_CARD, backgroundColor: OravineGlow.panel },
  mint: { backgroundColor: OravineGlow.mint },
  darkInk: { color: OravineGlow.greenDeep },
  picture: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  appPicture: { flexShrink: 1, height: 920, marginVertical: 32, borderRadius: 56 },
  photoPicture: { position: 'absolute', inset: 0 },
  editorialPicture: { height: 1020 },
  minimalPicture: { display: 'none' },
  texts: { flex: 1, justifyContent: 'center', gap: 32, paddingHorizontal: 88 },
  footer: { marginTop: 48 },
  bottom: { justifyContent: 'flex-end', paddingBottom: 160 },
});
