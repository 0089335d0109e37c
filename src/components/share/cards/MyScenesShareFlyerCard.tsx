import { StyleSheet, View } from 'react-native';

import { OravineGlow } from '@design/tokens/brandPalette';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { SceneCollectionKind } from '@/domain/share/shareEntity';

import { CardGroup, CardText, StoryCard } from './cardParts';

const MAX_CITIES = 8;
const EYEBROWS = {
  personal: 'eyebrow',
  city: 'cityEyebrow',
  tonight: 'tonightEyebrow',
  public: 'collectionEyebrow',
} as const;

interface MyScenesShareFlyerCardProps {
  title: string;
  collectionKind?: SceneCollectionKind;
  cityNames: readonly string[];
  username?: string | null;
  sceneCountLabel?: string;
}

export function MyScenesShareFlyerCard({
  title,
  collectionKind = 'personal',
  cityNames,
  username,
  sceneCountLabel,
}: MyScenesShareFlyerCardProps) {
  const { t } = useAppTranslation();
  const cities = cityNames.flatMap((name) => name.trim() || []).slice(0, MAX_CITIES);
  const handle = username?.trim().replace(/^@+/, '');

  return (
    <StoryCard>
      <CardGroup>
        <CardText variant="accent">{t(`share.myScenes.${EYEBROWS[collectionKind]}`)}</CardText>
        <CardText variant="title" numberOfLines={3}>
          {title}
        </CardText>
        <View style={styles.cities}>
          {cities.map((city) => (
            <CardText key={city} numberOfLines={2} style={styles.city}>
              {city}
            </CardText>
          ))}
          {cities.length === 0 && <CardText>{t('share.myScenes.exploreCities')}</CardText>}
        </View>
        {sceneCountLabel ? <CardText>{sceneCountLabel}</CardText> : null}
        {handle ? <CardText variant="accent">@{handle}</CardText> : null}
      </CardGroup>
      <CardText variant="accent">
        {t(collectionKind === 'personal' ? 'share.myScenes.cta' : 'share.myScenes.openShared')}
      </CardText>
    </StoryCard>
  );
}

const styles = StyleSheet.create({
  cities: { flexDirection: 'row', flexWrap: 'wrap', gap: 24, marginVertical: 32 },
  city: { width: 440, padding: 28, borderRadius: 36, borderWidth: 3, borderColor: OravineGlow.border },
});
