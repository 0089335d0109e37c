import { StyleSheet, View } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';
import { Badge } from '@design/surfaces/Badge';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  type HospitalityEvent,
  resolveHospitalityEventCategory,
  resolveHospitalityEventHeroImageSource,
} from '@/domain/hospitality/hospitalityEvent';
import { useImageFallback } from '@/hooks/imagery/useImageFallback';

export function ListingHero({ listing }: { listing: HospitalityEvent }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const category = resolveHospitalityEventCategory(listing);
  const { imageSource, onImageLoad, onImageError } = useImageFallback(
    resolveHospitalityEventHeroImageSource(listing),
    resolveHospitalityEventHeroImageSource(listing, { forceFallback: true }),
    listing.id,
  );

  return (
    <View style={styles.hero}>
      <SceneImage
        source={imageSource}
        contentFit="cover"
        onLoad={onImageLoad}
        onError={onImageError}
        style={StyleSheet.absoluteFill}
      />
      <Badge
        tone="photo"
        label={t(`hospitality.category.${category}`).toLocaleUpperCase()}
        style={styles.category}
      />
    </View>
  );
}

const sheet = StyleSheet.create({
  hero: { height: 300, backgroundColor: Colors.v3Control },
  category: { position: 'absolute', left: 16, bottom: 40 },
});
