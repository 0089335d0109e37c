import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EventDiscoveryDecisionSignals } from '@/domain/search/eventEvidence';

interface DecisionStripProps extends EventDiscoveryDecisionSignals {
  showGoingIntentNote?: boolean;
}

export function EventDiscoveryDecisionStrip({
  music,
  hasTicketInformation,
  coverRelevant,
  showGoingIntentNote,
}: DecisionStripProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const withoutTickets = coverRelevant ? 'coverUnknown' : 'entryUnknown';

  return (
    <View style={styles.strip} testID="event-discovery-decision-signals">
      <View style={styles.cells}>
        {music.length > 0 && (
          <Cell
            label={t('eventDiscoveryDecision.music')}
            value={music.join(' · ')}
            testID="event-discovery-music"
          />
        )}
        {coverRelevant && (
          <Cell
            label={t('eventDiscoveryDecision.crowdIntent')}
            value={t('eventDiscoveryDecision.crowdUnknown')}
            testID="event-discovery-crowd"
          />
        )}
        <Cell
          label={t('eventDiscoveryDecision.admission')}
          value={t(`eventDiscoveryDecision.${hasTicketInformation ? 'checkTickets' : withoutTickets}`)}
          testID="event-discovery-admission"
        />
      </View>
      {showGoingIntentNote && (
        <Text variant="metadata" color="v3TextMuted" testID="event-discovery-plans-not-live">
          {t('eventDiscoveryDecision.intentNote')}
        </Text>
      )}
    </View>
  );
}

function Cell({ label, value, testID }: { label: string; value: string; testID: string }) {
  return (
    <View style={sheet.cell} testID={testID}>
      <Text color="v3Accent" style={sheet.label}>
        {label}
      </Text>
      <Text color="v3Text" numberOfLines={2} style={sheet.value}>
        {value}
      </Text>
    </View>
  );
}

const sheet = StyleSheet.create({
  strip: {
    gap: 8,
    paddingTop: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: Colors.divider,
    pointerEvents: 'none',
  },
  cells: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 18, rowGap: 8 },
  cell: { minWidth: 115, flexBasis: 138, flexGrow: 1, gap: 2 },
  label: { fontSize: 10, lineHeight: 14, letterSpacing: 0.7, fontWeight: '800', textTransform: 'uppercase' },
  value: { fontSize: 12, lineHeight: 17 },
});
