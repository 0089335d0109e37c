import { StyleSheet, View } from 'react-native';

import { Divider } from '@design/surfaces/Divider';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { HospitalityEvent } from '@/domain/hospitality/hospitalityEvent';

export function HospitalityEventDisclaimer({
  sourceAttribution,
  listingDisclaimer,
}: Pick<HospitalityEvent, 'sourceAttribution' | 'listingDisclaimer'>) {
  const { t } = useAppTranslation();
  return (
    <View style={styles.block}>
      <Divider />
      {sourceAttribution ? (
        <Text variant="label" color="v3TextSecondary">
          {sourceAttribution}
        </Text>
      ) : null}
      <Text variant="metadata" color="v3TextMuted">
        {listingDisclaimer || t('hospitality.disclaimer')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({ block: { gap: 10 } });
