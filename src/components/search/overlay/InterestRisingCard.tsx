import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { SceneInterestRisingCard } from '@/domain/search/scene/interestRising';

interface InterestRisingCardProps {
  card: SceneInterestRisingCard;
  onSearch: (query: string) => void;
}

export function InterestRisingCard({ card, onSearch }: InterestRisingCardProps) {
  const { t } = useAppTranslation();
  const city = card.i18nParams.city?.trim() || t('sceneSearch.defaultCity');
  return (
    <Card style={styles.card} testID="search-interest-rising">
      <Text role="heading" variant="cardTitle">
        {t(card.i18nKey, { ...card.i18nParams, city })}
      </Text>
      <View style={styles.actions}>
        {card.actions.map(({ id, labelKey, query }) => (
          <OvChip key={id} compact label={t(labelKey)} onPress={() => onSearch(query)} />
        ))}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
