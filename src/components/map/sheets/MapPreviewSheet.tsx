import { type ReactNode, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { DraggableSheet, SheetDragArea, SheetScrollArea } from '@design/gestures/DraggableSheet';
import { Icon } from '@design/media/Icon';
import { groupProps } from '@design/states/groupProps';
import { useAnnounced } from '@design/states/useAnnounced';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET, Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  coversSelectedPin,
  MAP_OVERLAY_Z_INDEX,
  resolveMapSheetExpandedHeight,
  resolveMapSheetPeekHeight,
} from '@/domain/map/mapLayout';
import { useMapSheetDrag } from '@/hooks/map/sheets/useMapSheetDrag';
import { useDismissKeys } from '@/hooks/shell/useDismissKeys';

import { MapSheetActionRow, MapSheetIconButton } from './MapSheetActionRow';

type MapPreviewSheetProps = {
  title: string;
  onDismiss: () => void;
  headerActions?: ReactNode;
  /** Also shown while the sheet is collapsed, like `actions`. */
  children: ReactNode;
  /** Shown below `children` only if the map is tall enough, so `details` must contain the same facts. */
  extras?: ReactNode;
  actions: ReactNode;
  details: ReactNode;
  testID: string;
};

/** If the details would have less room than this, the expanded sheet replaces `children` and `extras` by the title. */
const MIN_DETAILS_HEIGHT = 180;

export function MapPreviewSheet({
  title,
  onDismiss,
  headerActions,
  children,
  extras,
  actions,
  details,
  testID,
}: MapPreviewSheetProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const windowHeight = useWindowDimensions().height;
  const [mapHeight, setMapHeight] = useState(windowHeight);
  // The collapsed height depends on the content, so that a long title or large text never hides the actions.
  const [peekHeight, setPeekHeight] = useState(resolveMapSheetPeekHeight(windowHeight));
  const [hidesExtras, setHidesExtras] = useState(false);
  if (!hidesExtras && coversSelectedPin(mapHeight, peekHeight)) setHidesExtras(true);
  // If the collapsed sheet is taller than the map, it fills the map, and everything below its top bar scrolls.
  const fillsMap = peekHeight > mapHeight;
  const shownPeekHeight = Math.min(mapHeight, peekHeight);
  const expandedHeight = Math.max(
    shownPeekHeight,
    Math.min(mapHeight, resolveMapSheetExpandedHeight(windowHeight, peekHeight)),
  );
  const { isExpanded, placement, toggle, close } = useMapSheetDrag(
    shownPeekHeight,
    expandedHeight,
    onDismiss,
  );
  useDismissKeys(close);
  useAnnounced({ text: title, isUnseen: true });
  const isSummaryFolded = !fillsMap && isExpanded && expandedHeight - peekHeight < MIN_DETAILS_HEIGHT;
  const showsDetails = isExpanded || fillsMap;
  const summary = (
    <>
      <View style={[styles.main, isSummaryFolded && styles.folded]}>
        {children}
        {!hidesExtras && extras}
      </View>
      {isSummaryFolded && (
        <Text variant="cardTitle" role="heading" numberOfLines={1} style={styles.main}>
          {title}
        </Text>
      )}
      <MapSheetActionRow>{actions}</MapSheetActionRow>
    </>
  );

  return (
    <View style={styles.frame} onLayout={({ nativeEvent }) => setMapHeight(nativeEvent.layout.height)}>
      <DraggableSheet
        {...placement}
        testID={testID}
        {...groupProps('region', title)}
        style={[styles.sheet, { height: expandedHeight }]}
      >
        <SheetDragArea
          onLayout={({ nativeEvent }) =>
            !isSummaryFolded && !fillsMap && setPeekHeight(nativeEvent.layout.height)
          }
        >
          <View style={styles.chrome}>
            <View style={styles.handle} />
            {headerActions}
            <MapSheetIconButton icon="close" label={t('common.close')} onPress={close} />
          </View>
          {!fillsMap && (
            <>
              {summary}
              <Touchable onPress={toggle} aria-expanded={isExpanded} style={styles.hint}>
                <Text variant="metadata" color="v3TextMuted">
                  {t(isExpanded ? 'map.sheet.lessDetails' : 'map.sheet.moreDetails')}
                </Text>
                <Icon name={isExpanded ? 'chevron-down' : 'chevron-up'} size={14} color="v3TextMuted" />
              </Touchable>
            </>
          )}
        </SheetDragArea>
        <SheetScrollArea
          aria-hidden={!showsDetails}
          tabIndex={showsDetails ? 0 : -1}
          contentContainerStyle={styles.scrolled}
        >
          {fillsMap && summary}
          <View style={styles.details}>{details}</View>
        </SheetScrollArea>
      </DraggableSheet>
    </View>
  );
}

const sheet = StyleSheet.create({
  frame: {
    position: 'absolute',
    inset: 0,
    zIndex: MAP_OVERLAY_Z_INDEX.bottomSheet,
    justifyContent: 'flex-end',
    overflow: 'hidden',
    pointerEvents: 'box-none',
  },
  sheet: {
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  chrome: { flexDirection: 'row', justifyContent: 'flex-end', paddingHorizontal: 6, paddingTop: 2 },
  handle: {
    position: 'absolute',
    top: 7,
    left: '50%',
    width: 40,
    height: 5,
    marginLeft: -20,
    borderRadius: 3,
    backgroundColor: Colors.v3TextMuted,
    opacity: 0.5,
  },
  main: { gap: 8, paddingHorizontal: Spacing.screenPadding },
  folded: { display: 'none' },
  hint: {
    minHeight: MOBILE_MIN_TOUCH_TARGET,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
  },
  scrolled: { paddingBottom: 24 },
  details: { paddingHorizontal: Spacing.screenPadding },
});
