import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';
import { Card } from '@design/surfaces/Card';
import { OvEyebrow } from '@design/text/Eyebrow';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useApprovedCityPartners } from '@/hooks/home/feed/useApprovedCityPartners';
import { openEntityProfile } from '@/services/shell/navigation/openProfile';

export function ApprovedCityPartnerSpotlight({ cityKey }: { cityKey: string }) {
  const { t } = useAppTranslation();
  const partners = useApprovedCityPartners(cityKey);
  if (partners.length === 0) return null;

  return (
    <View style={styles.block} testID="home-approved-city-partners">
      <SectionHeader title={t('entityProfile.partners.title')} />
      {partners.map(({ publicEntityId: key, entityType, name, imageUrl }) => (
        <Card
          key={key}
          accessibilityLabel={t('entityProfile.partners.exploreLabel', { name })}
          onPress={() => openEntityProfile(router, { entityType, key, name })}
          style={styles.card}
          testID={`home-approved-partner-${key}`}
        >
          <SceneImage source={{ uri: imageUrl }} recyclingKey={imageUrl} style={styles.image} />
          <View style={styles.texts}>
            <OvEyebrow>{t('entityProfile.editorial.partner')}</OvEyebrow>
            <Text variant="cardTitle" numberOfLines={2}>
              {name}
            </Text>
          </View>
        </Card>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 12, paddingHorizontal: Spacing.screenPadding },
  card: { flexDirection: 'row', alignItems: 'center', gap: 0, padding: 0, overflow: 'hidden' },
  image: { width: 122, height: 115 },
  texts: { flex: 1, gap: 4, padding: 14 },
});
