import { ScrollView, StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Touchable } from '@design/buttons/Touchable';
import { LiveText } from '@design/states/LiveRegion';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import { COMPARED_EVENT_COUNT } from '@/domain/search/results/comparison';
import { formatSearchEventDate, searchDisplayText } from '@/domain/search/results/resultText';
import type { EventSearchResult } from '@/domain/search/searchResult';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

import { SearchResultThumbnail } from '../rows/SearchResultThumbnail';

interface SearchComparisonPickerProps {
  events: readonly EventSearchResult[];
  selectedIds: readonly string[];
  onToggle: (eventId: string) => void;
  onCompare: () => void;
}

export function SearchComparisonPicker({
  events,
  selectedIds,
  onToggle,
  onCompare,
}: SearchComparisonPickerProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const isFull = selectedIds.length === COMPARED_EVENT_COUNT;

  return (
    <View style={styles.picker} testID="search-compare-picker">
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.list}>
        <Text role="heading" variant="sectionHeading">
          {t('sceneSearch.compare.pickerTitle')}
        </Text>
        {events.map((event) => (
          <PickerCard
            key={event.eventId}
            event={event}
            position={selectedIds.indexOf(event.eventId) + 1}
            isFull={isFull}
            onToggle={onToggle}
          />
        ))}
      </ScrollView>
      <View style={styles.dock}>
        <LiveText onlyChanges variant="supporting" color="v3TextSecondary" style={styles.count}>
          {t('sceneSearch.compare.dockCount', { count: selectedIds.length })}
        </LiveText>
        <OvActionButton
          label={t('sceneSearch.compare.title')}
          disabled={!isFull}
          onPress={onCompare}
          testID="search-compare-start"
        />
      </View>
    </View>
  );
}

interface PickerCardProps extends Pick<SearchComparisonPickerProps, 'onToggle'> {
  event: EventSearchResult;
  /** 1 for the event that was picked first, and 0 if the event isn't picked. */
  position: number;
  isFull: boolean;
}

function PickerCard({ event, position, isFull, onToggle }: PickerCardProps) {
  const { t } = useAppTranslation();
  const { byClock } = useClockTexts();
  const styles = useEditionStyles(sheet);
  const { eventId, subtitle, evidence } = event;
  const isPicked = position > 0;
  const title = searchDisplayText(event.title);
  const going = evidence?.goingCount;
  const note = joinLine(
    byClock(() => formatSearchEventDate(event)),
    searchDisplayText(subtitle),
    going ? t('sceneSearch.evidence.markedGoing', { count: going }) : '',
  );

  return (
    <Touchable
      role="checkbox"
      selected={isPicked}
      disabled={isFull && !isPicked}
      accessibilityLabel={[title, note].filter(Boolean).join(', ')}
      onPress={() => onToggle(eventId)}
      style={[styles.card, isPicked && styles.picked]}
      testID="search-compare-card"
    >
      <SearchResultThumbnail
        result={event}
        resultKey={`compare-${eventId}`}
        layout="cover"
        coverHeight={150}
      />
      {isPicked && (
        <Badge
          tone="solid"
          label={t('sceneSearch.compare.pickerSelected', { position })}
          style={styles.badge}
        />
      )}
      <Text variant="cardTitle">{title}</Text>
      {note ? (
        <Text variant="supporting" color="v3TextSecondary">
          {note}
        </Text>
      ) : null}
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  picker: { flex: 1 },
  list: { gap: 12, padding: Spacing.screenPadding },
  card: {
    gap: 6,
    padding: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  picked: { borderColor: Colors.v3Accent },
  badge: { position: 'absolute', top: 18, left: 18 },
  dock: {
    gap: 8,
    paddingVertical: 12,
    paddingHorizontal: Spacing.screenPadding,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.divider,
  },
  count: { textAlign: 'center' },
});
