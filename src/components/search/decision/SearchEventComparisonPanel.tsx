import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import type { Translate } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { type SearchEventEvidence, searchEventEvidenceLabels } from '@/domain/search/eventEvidence';
import { formatSceneAge, type RecentEventScenesSummary } from '@/domain/search/recentScenes';
import { formatSearchEventDate, searchDisplayText } from '@/domain/search/results/resultText';
import type { EventSearchResult } from '@/domain/search/searchResult';
import {
  type CompareSharedPlansState,
  useCompareSharedPlans,
} from '@/hooks/search/decision/useCompareSharedPlans';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { formatSharedPlanNames } from '@/services/search/sharedPlans';

import { SearchResultThumbnail } from '../rows/SearchResultThumbnail';

interface SearchEventComparisonPanelProps {
  events: readonly EventSearchResult[];
  recentScenes: ReadonlyMap<string, RecentEventScenesSummary> | undefined;
  onClear: () => void;
  onDecide: (eventId: string) => void;
  onOpen: (event: EventSearchResult) => void;
}

const NO_EVIDENCE: SearchEventEvidence = {};

function describeSharedPlans(state: CompareSharedPlansState, eventId: string, t: Translate): string {
  if (state.status === 'ready') {
    const names = state.namesByEventId.get(eventId) ?? [];
    return formatSharedPlanNames(names) ?? t('sceneSearch.compare.sharedPlansNone');
  }
  if (state.status === 'hidden') return '';
  return state.status === 'loading'
    ? t('sceneSearch.compare.sharedPlansLoading')
    : t('sceneSearch.compare.sharedPlansUnavailable');
}

export function SearchEventComparisonPanel({
  events,
  recentScenes,
  onClear,
  onDecide,
  onOpen,
}: SearchEventComparisonPanelProps) {
  const { t } = useAppTranslation();
  const { byClock } = useClockTexts();
  const styles = useEditionStyles(sheet);
  const plans = useCompareSharedPlans(events.map(({ eventId }) => eventId));

  const facts = {
    when: (event: EventSearchResult) => byClock(() => formatSearchEventDate(event)),
    where: ({ subtitle }: EventSearchResult) => searchDisplayText(subtitle),
    crowd: ({ evidence = NO_EVIDENCE }: EventSearchResult) =>
      searchEventEvidenceLabels(evidence, t).join(' · '),
    music: ({ evidence = NO_EVIDENCE }: EventSearchResult) => evidence.music?.join(', ') ?? '',
    scenes({ eventId }: EventSearchResult) {
      const scenes = recentScenes?.get(eventId);
      return scenes
        ? t('sceneSearch.scenes.summary', {
            count: scenes.sceneCount,
            time: byClock(() => formatSceneAge(scenes.lastPostedAt)),
          })
        : '';
    },
    yourPeople: ({ eventId }: EventSearchResult) => describeSharedPlans(plans, eventId, t),
  };
  const rows = (Object.keys(facts) as (keyof typeof facts)[])
    .map((fact) => ({ fact, values: events.map((event) => facts[fact](event)) }))
    .filter(({ values }) => values.some(Boolean));

  return (
    <View style={styles.panel} testID="search-compare-panel">
      <View style={styles.header}>
        <View style={styles.fill}>
          <Text role="heading" variant="sectionHeading">
            {t('sceneSearch.compare.panelTitle')}
          </Text>
          <Text variant="supporting" color="v3TextSecondary">
            {t('sceneSearch.compare.panelHint')}
          </Text>
        </View>
        <GhostButton label={t('sceneSearch.compare.clear')} onPress={onClear} />
      </View>

      <View style={styles.columns}>
        {events.map((event) => (
          <View key={event.eventId} style={styles.column}>
            <SearchResultThumbnail
              result={event}
              resultKey={`compared-${event.eventId}`}
              layout="cover"
              coverHeight={127}
            />
            <Text variant="cardTitle" numberOfLines={3}>
              {searchDisplayText(event.title)}
            </Text>
          </View>
        ))}
      </View>

      {rows.map(({ fact, values }) => (
        <View key={fact} style={styles.fact}>
          <Text variant="eyebrow" color="v3TextMuted" style={styles.label}>
            {t(`sceneSearch.compare.facts.${fact}`)}
          </Text>
          <View style={styles.columns}>
            {events.map(({ eventId }, index) => (
              <Text key={eventId} variant="supporting" style={styles.column}>
                {values[index] || '–'}
              </Text>
            ))}
          </View>
        </View>
      ))}

      <View style={styles.columns}>
        {events.map((event) => {
          const title = searchDisplayText(event.title);
          return (
            <View key={event.eventId} style={styles.column}>
              <OvActionButton
                label={t('sceneSearch.compare.decide')}
                accessibilityLabel={t('sceneSearch.compare.decideOn', { title })}
                onPress={() => onDecide(event.eventId)}
                testID="search-compare-decide"
              />
              <GhostButton
                label={t('sceneSearch.compare.open')}
                accessibilityLabel={t('sceneSearch.compare.openNamed', { title })}
                onPress={() => onOpen(event)}
              />
            </View>
          );
        })}
      </View>
      <Text variant="metadata" color="v3TextMuted">
        {t('sceneSearch.compare.footnote')}
      </Text>
    </View>
  );
}

const sheet = StyleSheet.create({
  panel: {
    gap: 12,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  header: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  fill: { flex: 1, gap: 2 },
  columns: { flexDirection: 'row', gap: 12 },
  column: { flex: 1, gap: 6 },
  fact: { gap: 4, paddingTop: 8, borderTopWidth: StyleSheet.hairlineWidth, borderColor: Colors.divider },
  label: { textTransform: 'uppercase' },
});
