/*
 * Holds the texts that lie over the map: a banner for a filter that finds nothing, a caption, and
 * a legend of the kinds of pin on screen. They adapt to little room in two ways. A compact screen
 * keeps the right side free for the map's buttons and folds the caption's children away, while a
 * low map shortens the banner. Apart from the caption's fold, everything follows from the props
 * and the screen size.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { useResponsive } from '@design/layout/useResponsive';
import { Icon } from '@design/media/Icon';
import { LiveRegion } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useEditionColors, useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { groupBy } from '@/core/values/lists';
import { resolveLeadingPinSignal } from '@/domain/map/lenses/pinSignals';
import { isWatchSpotMapPin, type MapPin } from '@/domain/map/pins/mapPin';

import { MapOverlay, useIsMapLow } from '../overlays/MapOverlay';
import { resolveMapPinSocialAccentHex } from '../pinAccent';
import { MAP_PANEL_FILL } from './shadows';

type MapLensEmptyBannerProps = {
  title: string;
  body: string;
  showAllLabel: string;
  onShowAll: () => void;
  testID: string;
};

/**
 * On a low map, the title and the button share one row and the body isn't drawn. The live region
 * still gets both texts, so a screen reader loses nothing.
 */
export function MapLensEmptyBanner({
  title,
  body,
  showAllLabel,
  onShowAll,
  testID,
}: MapLensEmptyBannerProps) {
  const styles = useEditionStyles(sheet);
  const { isCompact } = useResponsive();
  const isLow = useIsMapLow();
  // Later styles win. The low style must come after the banner's, because it sets the top padding
  // of 14 back to 0.
  return (
    <MapOverlay
      style={[styles.panel, styles.banner, isCompact && styles.besideControls, isLow && styles.lowBanner]}
      testID="map-lens-empty-banner"
    >
      <LiveRegion says={[title, body]} role="status" style={styles.bannerTexts}>
        <Text variant="cardTitle">{title}</Text>
        {!isLow && (
          <Text variant="supporting" color="v3TextSecondary">
            {body}
          </Text>
        )}
      </LiveRegion>
      <Touchable onPress={onShowAll} style={styles.action} testID={testID}>
        <Text variant="button" color="v3Accent">
          {showAllLabel}
        </Text>
      </Touchable>
    </MapOverlay>
  );
}

/** On a small phone, the legend would cover pins. So it is hidden until the member presses the caption. */
export function MapCaption({
  text,
  children,
  testID,
}: {
  text: string;
  children?: ReactNode;
  testID?: string;
}) {
  const styles = useEditionStyles(sheet);
  const { isCompact } = useResponsive();
  // Starts folded and belongs to this caption alone, so it is folded again after a remount.
  const [isUnfolded, setIsUnfolded] = useState(false);
  const line = (
    <Text variant="metadata" style={styles.captionText} testID={testID}>
      {text}
    </Text>
  );
  // There is nothing to fold on a wide screen or without children. This panel lets touches through
  // to the map, which is possible only because it has nothing to press. An element that renders
  // nothing still counts as a child here, so a legend with no entries keeps the foldable form.
  if (!isCompact || !children)
    return (
      <MapOverlay
        style={[styles.panel, styles.caption, isCompact ? styles.besideControls : styles.inOneLine]}
      >
        {line}
        {children}
      </MapOverlay>
    );

  // This form has to take presses, so it uses the foldable style and not the caption style, which
  // turns touches off. The children are mounted only while it is unfolded.
  return (
    <MapOverlay style={styles.besideControls}>
      <Touchable
        aria-expanded={isUnfolded}
        hitSlop={8}
        onPress={() => setIsUnfolded(!isUnfolded)}
        style={[styles.panel, styles.foldable]}
      >
        <View style={styles.inOneLine}>
          {line}
          <Icon name={isUnfolded ? 'chevron-up' : 'chevron-down'} size={14} color="v3TextSecondary" />
        </View>
        {isUnfolded && children}
      </Touchable>
    </MapOverlay>
  );
}

/** Venues are drawn as rings on the map, and events as filled dots. */
function LegendDot({ color, isRing }: { color: string; isRing: boolean }) {
  // A ring has no fill, so the map shows through its middle. The dot is 8 wide with a border of 2
  // on each side, which leaves a hole of 4.
  const fill = isRing ? undefined : color;
  return <View style={[sheet.dot, { borderColor: color, backgroundColor: fill }]} />;
}

const LEGEND_LABELS = {
  live: 'home.map.legend.live',
  friends: 'mapFilters.friends',
  trending: 'events.externalSignal.trending',
  gathering: 'mapFilters.active',
  community: 'mapFilters.community',
  chill: 'mapFilters.chill',
  event: 'home.map.legend.event',
  venue: 'home.map.legend.venue',
} as const;
/**
 * This order is the legend's order, whatever the order of the pins. A kind needs an entry here to
 * be shown at all, and a label above for its text.
 */
const LEGEND_KINDS = [
  'live',
  'friends',
  'trending',
  'gathering',
  'community',
  'chill',
  'event',
  'venue',
] as const;

/**
 * Shows only kinds that occur among the pins. With five plain events, one venue and nothing live,
 * the legend has two entries: event, then venue.
 */
export function MapPinLegend({ pins }: { pins: readonly MapPin[] }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const colors = useEditionColors();
  // A pin counts once, under its leading signal if it has one. Only a pin without a signal is
  // sorted by whether it is a watch spot.
  const pinsByKind = groupBy(
    pins,
    (pin) => resolveLeadingPinSignal(pin) ?? (isWatchSpotMapPin(pin) ? 'venue' : 'event'),
  );

  return (
    <View style={styles.legend}>
      {LEGEND_KINDS.map((kind) => {
        // The first pin of a kind stands for the whole kind and gives the dot its colour and
        // shape. A watch spot with a signal is listed under that signal, so the dot there is a
        // ring if such a pin comes first.
        const pin = pinsByKind.get(kind)?.[0];
        return pin ? (
          <View key={kind} style={styles.legendItem}>
            <LegendDot color={resolveMapPinSocialAccentHex(pin, colors)} isRing={isWatchSpotMapPin(pin)} />
            <Text variant="tabLabel" color="v3TextSecondary">
              {t(LEGEND_LABELS[kind])}
            </Text>
          </View>
        ) : null;
      })}
    </View>
  );
}

/**
 * The action's minimum height of 44 keeps a one-line label easy to hit. The texts and the legend
 * may shrink, so that long ones wrap inside the panel instead of running past its edge.
 */
const sheet = StyleSheet.create({
  panel: {
    borderRadius: 16,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: MAP_PANEL_FILL,
  },
  // Leaves room on the right. On a small phone, the map's buttons there reach up to the notices.
  besideControls: { marginRight: 56 },
  banner: { alignSelf: 'stretch', gap: 2, paddingHorizontal: 16, paddingTop: 14 },
  lowBanner: { flexDirection: 'row', alignItems: 'center', paddingTop: 0, gap: 12 },
  bannerTexts: { flexShrink: 1, gap: 2 },
  action: { alignSelf: 'flex-start', minHeight: 44, justifyContent: 'center' },
  // On a narrow screen, `MapCaption` puts its children below this row. Inside this row, they would make it wrap and
  // fill the map's whole width.
  inOneLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 10 },
  caption: {
    maxWidth: '100%',
    paddingHorizontal: 12,
    paddingVertical: 6,
    pointerEvents: 'none',
  },
  foldable: { paddingHorizontal: 12, paddingVertical: 6 },
  captionText: { flexShrink: 1 },
  legend: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 10 },
  legendItem: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  dot: { width: 8, height: 8, borderRadius: 4, borderWidth: 2 },
});
