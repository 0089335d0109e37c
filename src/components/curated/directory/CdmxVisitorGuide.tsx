import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { Card } from '@design/surfaces/Card';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { type CdmxGuideItem, getCdmxGuideItems, GUIDE_CATEGORIES } from '@/domain/curated/visitorGuide';
import { joinLine } from '@/domain/events/labels/displayText';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';

export function CdmxVisitorGuide({ neighborhoodId }: { neighborhoodId?: string | null }) {
  const { t } = useAppTranslation();
  const sections = GUIDE_CATEGORIES.map((category) => ({
    category,
    items: getCdmxGuideItems(category, neighborhoodId),
  })).filter(({ items }) => items.length > 0);
  if (sections.length === 0) return null;

  return (
    <View style={styles.guide} testID="cdmx-visitor-guide">
      <SectionHeader title={t('cdmxGuide.heading')} subtitle={t('cdmxGuide.disclaimer')} />
      {sections.map(({ category, items }) => (
        <Card key={category}>
          <Text role="heading" variant="cardTitle" color="v3Accent">
            {t(`cdmxGuide.${category}`)}
          </Text>
          {items.map((item) => (
            <GuideItem key={item.id} item={item} />
          ))}
        </Card>
      ))}
    </View>
  );
}

function GuideItem({ item }: { item: CdmxGuideItem }) {
  const { t } = useAppTranslation();
  return (
    <View style={styles.item}>
      <Text variant="cardTitle">{item.name}</Text>
      {item.dateKey && (
        <Text variant="supporting">
          {joinLine(t(item.dateKey), item.isObservance && t('cdmxGuide.observance'))}
        </Text>
      )}
      <Text variant="metadata" color="v3TextSecondary">
        {item.location}
      </Text>
      <Text variant="supporting">{t(item.descriptionKey)}</Text>
      <GhostButton
        label={`${t('cdmxGuide.source')} ›`}
        accessibilityLabel={t('common.labelled', { label: t('cdmxGuide.source'), value: item.name })}
        onPress={() => void openExternalUrlOrAlert(item.sourceUrl)}
        style={styles.source}
        testID={`cdmx-guide-source-${item.id}`}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  guide: { gap: 12 },
  item: { gap: 4, paddingVertical: 6 },
  source: { alignSelf: 'flex-start' },
});
