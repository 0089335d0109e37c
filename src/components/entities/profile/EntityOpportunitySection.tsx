import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { PublicEntity } from '@/domain/entities/publicEntity';

interface EntityOpportunitySectionProps {
  entity: PublicEntity;
  children?: ReactNode;
}

export function EntityOpportunitySection({ entity, children }: EntityOpportunitySectionProps) {
  const { t } = useAppTranslation();
  const { opportunityStatus, opportunityDescription, lookingFor, opportunityTypes, opportunityCities } =
    entity;
  if (opportunityStatus === 'unavailable') return null;

  const groups = [
    { label: t('entityProfile.lookingFor'), values: lookingFor },
    { label: t('entityProfile.opportunityTypes'), values: opportunityTypes },
  ].filter(({ values }) => values.length > 0);

  return (
    <Card style={styles.card} testID="entity-opportunity-section">
      <View style={styles.chips}>
        <Text role="heading" variant="cardTitle">
          {t('entityProfile.opportunityTitle')}
        </Text>
        {opportunityStatus === 'limited' && (
          <Badge tone="neutral" label={t('entityProfile.opportunityLimited')} />
        )}
      </View>
      {opportunityDescription ? (
        <Text variant="body" color="v3TextSecondary">
          {opportunityDescription}
        </Text>
      ) : null}
      {groups.map(({ label, values }) => (
        <View key={label} style={styles.group}>
          <Text variant="label" color="v3TextMuted">
            {label}
          </Text>
          <View style={styles.chips}>
            {values.map((value) => (
              <Badge key={value} label={t(`entityProfile.option.${value}`)} />
            ))}
          </View>
        </View>
      ))}
      {opportunityCities.length > 0 && (
        <Text variant="supporting" color="v3TextSecondary">
          {t('common.labelled', {
            label: t('entityProfile.preferredCities'),
            value: opportunityCities.join(' · '),
          })}
        </Text>
      )}
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  group: { gap: 6 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
});
