import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

interface HomeFilteredEmptySceneProps {
  onResetFilters: () => void;
  onExploreMap: () => void;
}

export function HomeFilteredEmptyScene({ onResetFilters, onExploreMap }: HomeFilteredEmptySceneProps) {
  const { t } = useAppTranslation();
  return (
    <View style={styles.scene} testID="home-v41-filtered-empty">
      <Card style={styles.card}>
        <Text variant="eyebrow" color="v3Accent" style={styles.eyebrow}>
          {t('home.v41FilteredEmpty.eyebrow')}
        </Text>
        <Text variant="photoTitle" role="heading">
          {t('home.v41FilteredEmpty.title')}
        </Text>
        <Text variant="body" color="v3TextSecondary">
          {t('home.v41FilteredEmpty.body')}
        </Text>
        <Text variant="supporting" color="v3TextMuted">
          {t('home.v41FilteredEmpty.hint')}
        </Text>
        <View style={styles.actions}>
          <OvActionButton
            label={t('home.v41FilteredEmpty.reset')}
            onPress={onResetFilters}
            style={styles.action}
            testID="home-v41-reset-filters"
          />
          <OvActionButton
            label={t('home.v41FilteredEmpty.map')}
            tone="secondary"
            onPress={onExploreMap}
            style={styles.action}
            testID="home-v41-explore-map"
          />
        </View>
      </Card>
      <Card style={styles.card} testID="home-v41-explore-world">
        <Text variant="eyebrow" color="v3Accent" style={styles.eyebrow}>
          {t('home.v41FilteredEmpty.worldEyebrow')}
        </Text>
        <Text variant="sectionHeading">{t('home.v41FilteredEmpty.worldTitle')}</Text>
        <Text variant="body" color="v3TextSecondary">
          {t('home.v41FilteredEmpty.worldBody')}
        </Text>
        <View style={styles.actions}>
          <OvActionButton
            label={t('home.v41FilteredEmpty.map')}
            accessibilityHint={t('home.v41FilteredEmpty.worldHint')}
            tone="secondary"
            onPress={onExploreMap}
            style={styles.action}
            testID="home-v41-world-via-map"
          />
        </View>
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({
  scene: { gap: 16 },
  card: { gap: 8 },
  eyebrow: { textTransform: 'uppercase' },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginTop: 8 },
  action: { flexGrow: 1, minHeight: 48 },
});
