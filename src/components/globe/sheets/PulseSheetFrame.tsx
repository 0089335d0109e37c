import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Touchable } from '@design/buttons/Touchable';
import { DraggableSheet, SheetDragArea } from '@design/gestures/DraggableSheet';
import type { SheetPan } from '@design/gestures/draggableSheetTypes';
import { groupProps } from '@design/states/groupProps';
import { useAnnounced } from '@design/states/useAnnounced';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { SheetDragRule } from '@/domain/globe/sheets/sheetDrag';
import { MAP_OVERLAY_Z_INDEX } from '@/domain/map/mapLayout';
import { useDismissKeys } from '@/hooks/shell/useDismissKeys';

interface PulseSheetFrameProps {
  title: string;
  subtitle: string;
  drag: SheetDragRule;
  canExpand: boolean;
  children: (isExpanded: boolean) => ReactNode;
  footer: ReactNode;
  onDismiss: () => void;
  testID: string;
}

const ENTRY_SHIFT = 160;

export function PulseSheetFrame(props: PulseSheetFrameProps) {
  const { title, subtitle, drag, canExpand, children, footer, onDismiss, testID } = props;
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const [isExpanded, setExpanded] = useState(false);
  useDismissKeys(onDismiss);
  useAnnounced({ text: title, isUnseen: true });

  function onRelease(pan: SheetPan) {
    const outcome = drag.resolve(pan, isExpanded);
    if (outcome === 'close') onDismiss();
    else if (outcome !== 'stay') setExpanded(canExpand && outcome === 'expand');
  }

  return (
    <DraggableSheet
      entersFrom={ENTRY_SHIFT}
      motion={drag.spring}
      onRelease={onRelease}
      {...groupProps('region', title)}
      style={styles.sheet}
      testID={testID}
    >
      <SheetDragArea style={styles.header}>
        <Touchable
          accessibilityLabel={t(isExpanded ? 'map.globe.collapse' : 'map.globe.expand')}
          disabled={!canExpand}
          onPress={() => setExpanded(!isExpanded)}
          style={styles.handle}
          testID={`${testID}-handle`}
        >
          <View style={styles.grabber} />
        </Touchable>
        <View style={styles.titleRow}>
          <View style={styles.titles}>
            <Text role="heading" variant="photoTitle">
              {title}
            </Text>
            <Text variant="supporting" color="v3TextSecondary">
              {subtitle}
            </Text>
          </View>
          <IconButton
            icon="close"
            size={34}
            accessibilityLabel={t('common.close')}
            onPress={onDismiss}
            testID={`${testID}-close`}
          />
        </View>
      </SheetDragArea>
      <ScrollView alwaysBounceVertical={false} contentContainerStyle={styles.content}>
        {children(isExpanded)}
      </ScrollView>
      <View style={styles.footer}>{footer}</View>
    </DraggableSheet>
  );
}

const sheet = StyleSheet.create({
  sheet: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    zIndex: MAP_OVERLAY_Z_INDEX.cityPulseSheet,
    maxHeight: '92%',
    paddingBottom: 16,
    borderTopLeftRadius: 26,
    borderTopRightRadius: 26,
    borderTopWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  header: { paddingHorizontal: Spacing.screenPadding },
  handle: { alignItems: 'center', justifyContent: 'center', minHeight: 28 },
  grabber: { width: 40, height: 5, borderRadius: 3, backgroundColor: Colors.v3TextMuted, opacity: 0.5 },
  titleRow: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  titles: { flex: 1, gap: 2 },
  content: { gap: 12, paddingHorizontal: Spacing.screenPadding, paddingVertical: 12 },
  footer: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: Spacing.screenPadding },
});
