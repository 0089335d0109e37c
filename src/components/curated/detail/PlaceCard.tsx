import { StyleSheet } from 'react-native';

import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CuratedListCover } from '../CuratedListCover';

interface PlaceCardProps {
  name: string;
  imageUrl: string | null;
  subtitle: string | null;
  onPress: () => void;
}

export function PlaceCard({ name, imageUrl, subtitle, onPress }: PlaceCardProps) {
  const { t } = useAppTranslation();
  return (
    <Card accessibilityLabel={t('a11y.viewNamed', { name })} onPress={onPress} style={styles.card}>
      <CuratedListCover uri={imageUrl} title={name} displaySize="thumb" style={styles.picture} />
      <Text variant="cardTitle" numberOfLines={2}>
        {name}
      </Text>
      {subtitle?.trim() ? (
        <Text variant="metadata" color="v3TextSecondary" numberOfLines={1}>
          {subtitle}
        </Text>
      ) : null}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6, padding: 10 },
  picture: { height: 96 },
});
