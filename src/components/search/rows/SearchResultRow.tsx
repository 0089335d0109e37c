/*
 * Draws one search result as a pressable row: picture, date, title, details, evidence and reasons.
 * The texts are worked out first, because the same values feed both the visible lines and the
 * single accessibility label of the row. Lines without content are left out. The map button and
 * the children sit beside the pressable area, not within it.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { searchEventEvidenceLabels } from '@/domain/search/eventEvidence';
import { describeSearchResult, describeSearchResultMeta } from '@/domain/search/results/resultRows';
import {
  buildSearchResultAccessibilityLabel,
  formatSearchEventDate,
} from '@/domain/search/results/resultText';
import { getSceneSearchReasonChipLabel } from '@/domain/search/scene/sceneCopy';
import type { SceneSearchReason } from '@/domain/search/scene/scoreBreakdown';
import type { GlobalSearchResult } from '@/domain/search/searchResult';
import { searchResultKey } from '@/domain/search/searchResults';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

import { SEARCH_RESULT_ICONS } from './searchResultIcons';
import { SearchResultThumbnail } from './SearchResultThumbnail';

interface SearchResultRowProps {
  result: GlobalSearchResult;
  /**
   * Each reason must give a different chip label, because the labels serve as React keys.
   */
  reasons?: readonly SceneSearchReason[];
  isLive?: boolean;
  onOpen: (result: GlobalSearchResult) => void;
  /**
   * Without this callback no row gets a map button. With it, only results that pass hasPosition
   * do.
   */
  onShowOnMap?: (result: GlobalSearchResult) => void;
  /** A control on top of the picture. If it appears late, the rest of the row doesn't move. */
  children?: ReactNode;
}

/**
 * Only a venue can qualify. Testing for the number type instead of truthiness keeps a coordinate
 * of 0 valid: lat 0 and lng 10 pass, while a null in either place fails.
 */
const hasPosition = (result: GlobalSearchResult) =>
  result.type === 'venue' && typeof result.lat === 'number' && typeof result.lng === 'number';

/**
 * memo skips a render only if every prop is the same as before. Callers should therefore keep
 * onOpen, onShowOnMap and reasons stable, since a new function or array on each render makes the
 * row render again. The same goes for children created inline.
 */
export const SearchResultRow = memo(function SearchResultRow({
  result,
  reasons: given = [],
  isLive = false,
  onOpen,
  onShowOnMap,
  children,
}: SearchResultRowProps) {
  const { t } = useAppTranslation();
  const { byClock } = useClockTexts();
  const styles = useEditionStyles(sheet);
  const isEvent = result.type === 'event';
  const title = describeSearchResult(result, t);
  const meta = describeSearchResultMeta(result, t);
  // An empty string stands for "no date" and hides the date line, so other kinds of result need no
  // separate check below.
  const date = isEvent ? byClock(() => formatSearchEventDate(result)) : '';
  // The live badge goes first because the line is cut to one row of text, which loses its end. A
  // live event with two labels reads "badge · first · second". For a result that isn't an event,
  // the badge is the only possible entry.
  const evidence = [
    ...(isLive ? [t('home.searchOverlay.live.badge')] : []),
    ...(isEvent ? searchEventEvidenceLabels(result.evidence, t) : []),
  ];
  // The prop is renamed to given so that this name can hold the translated labels.
  const reasons = given.map((reason) => getSceneSearchReasonChipLabel(reason, t));
  const resultKey = searchResultKey(result);

  // The map button and the children are siblings of the Touchable, so pressing them doesn't open
  // the result as well. The children come last, which draws them above the picture.
  return (
    <View style={styles.row}>
      <View style={styles.line}>
        <Touchable
          accessibilityLabel={buildSearchResultAccessibilityLabel({ title, date, meta, evidence, reasons })}
          pressedOpacity={0.7}
          onPress={() => onOpen(result)}
          style={styles.main}
          testID={`search-result-${result.type}`}
        >
          <SearchResultThumbnail
            result={result}
            resultKey={resultKey}
            layout={isEvent ? 'event' : 'thumbnail'}
            fallback={<Icon name={SEARCH_RESULT_ICONS[result.type]} size={20} color="v3Accent" />}
          />
          <View style={styles.texts}>
            {date ? (
              <Text variant="metadata" color="v3Accent">
                {date}
              </Text>
            ) : null}
            <Text variant="cardTitle" numberOfLines={2}>
              {title}
            </Text>
            {meta ? (
              <Text variant="supporting" color="v3TextSecondary" numberOfLines={2}>
                {meta}
              </Text>
            ) : null}
            {evidence.length > 0 && (
              <Text variant="metadata" color="v3TextMuted" numberOfLines={1}>
                {evidence.join(' · ')}
              </Text>
            )}
            {reasons.length > 0 && (
              <View style={styles.reasons}>
                {reasons.map((reason) => (
                  <Text key={reason} variant="metadata" color="v3Accent">
                    {`● ${reason}`}
                  </Text>
                ))}
              </View>
            )}
          </View>
        </Touchable>
        {onShowOnMap && hasPosition(result) && (
          <IconButton
            icon="map-outline"
            variant="plain"
            color="v3TextSecondary"
            accessibilityLabel={t('home.searchOverlay.showOnMap', { name: title })}
            onPress={() => onShowOnMap(result)}
            testID="search-result-map"
          />
        )}
        {children ? <View style={styles.onPicture}>{children}</View> : null}
      </View>
    </View>
  );
});

const sheet = StyleSheet.create({
  row: { gap: 8, paddingVertical: 8 },
  onPicture: { position: 'absolute', top: '50%', left: 6, marginTop: 14 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  main: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 56, borderRadius: 13 },
  texts: { flex: 1, gap: 3 },
  reasons: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8, rowGap: 2 },
});
