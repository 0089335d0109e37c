import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { buildEventSceneFitView } from '@/domain/events/card/sceneFitView';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { SceneRecommendationContext } from '@/domain/search/sceneFit/recommendationReasons';

import { CardPill } from './CardPill';
import { pillStyles, useTextShadow } from './cardStyles';

interface SceneFitRowProps {
  event: DiscoveryEvent;
  context?: SceneRecommendationContext;
  testID?: string;
}

export function SceneFitRow({ event, context, testID = 'scene-fit-row' }: SceneFitRowProps) {
  const { t } = useAppTranslation();
  const shadow = useTextShadow();
  const { vibeTagKeys, crowdLevelKey, pulse, reason, hasContent } = buildEventSceneFitView(event, context);
  if (!hasContent) return null;

  return (
    <View style={styles.sceneFit} testID={testID}>
      {(crowdLevelKey || vibeTagKeys.length > 0) && (
        <View style={pillStyles.row}>
          {crowdLevelKey && (
            <CardPill label={t(crowdLevelKey)} fill="primaryAccentTint08" testID="scene-fit-crowd-chip" />
          )}
          {vibeTagKeys.map((key) => (
            <CardPill key={key} label={t(key)} />
          ))}
        </View>
      )}
      {pulse && (
        <Text variant="metadata" numberOfLines={1} style={shadow} testID="scene-fit-pulse">
          🔴 {t(pulse.summaryKey)} · {t('sceneFit.pulse.updatedAgo', { minutes: pulse.recencyMinutes })}
        </Text>
      )}
      {reason && (
        <Text
          variant="metadata"
          color="v3TextSecondary"
          numberOfLines={1}
          style={[shadow, styles.reason]}
          testID="scene-fit-why"
        >
          {t(reason.key)}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ sceneFit: { gap: 6 }, reason: { fontStyle: 'italic' } });
