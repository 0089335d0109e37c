import { type ReactNode, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { afterLayout } from '@design/layout/afterLayout';
import { useResponsive } from '@design/layout/useResponsive';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { Spacing } from '@design/tokens/spacing';

import { clamp } from '@/core/values/numbers';
import type { FilterSheetSection } from '@/domain/home/filters/filterSheetSection';

import { Disclosure, FilterSection } from './FilterSection';

const FILTER_SHEET_CONTENT_INSET = Spacing.sheetPadding;
/** The height of the advanced toggle with its margins. */
const TOGGLE_ROOM = 64;

interface FilterSheetProps {
  visible: boolean;
  title: string;
  sections: readonly FilterSheetSection[];
  resetLabel: string;
  applyLabel: string;
  advancedLabel?: string;
  advancedContent?: ReactNode;
  onReset: () => void;
  onClose: () => void;
}

/** Has no selection of its own. A press applies a filter immediately, and "Apply" only closes the sheet. */
export function FilterSheet({ visible, title, sections, onReset, onClose, ...props }: FilterSheetProps) {
  const [showsAdvanced, setShowsAdvanced] = useState(false);
  const { height } = useResponsive();
  const room = Math.max(0, height - useSafeAreaInsets().top - 8);

  // Scroll to the advanced block when it opens. Otherwise, it could stay below the visible part, and the press would
  // seem to do nothing.
  const body = useRef<ScrollView>(null);
  const heightBeforeOpening = useRef<number>(null);
  const bodyHeight = useRef(0);

  function toggleAdvanced() {
    heightBeforeOpening.current = showsAdvanced ? null : bodyHeight.current;
    setShowsAdvanced(!showsAdvanced);
  }

  function revealAdvanced(_width: number, contentHeight: number) {
    bodyHeight.current = contentHeight;
    if (heightBeforeOpening.current === null) return;
    const y = heightBeforeOpening.current - TOGGLE_ROOM;
    afterLayout(() => body.current?.scrollTo({ y, animated: false }));
    heightBeforeOpening.current = null;
  }

  const footer = (
    <View style={styles.footer} testID="filter-sheet-footer">
      <OvActionButton
        label={props.resetLabel}
        tone="secondary"
        onPress={onReset}
        testID="filter-sheet-reset"
      />
      <OvActionButton
        label={props.applyLabel}
        trailingGlyph="→"
        onPress={onClose}
        style={styles.apply}
        testID="filter-sheet-apply"
      />
    </View>
  );

  return (
    <BottomSheet
      visible={visible}
      title={title}
      footer={footer}
      scroll={false}
      heightRatio={Math.min(clamp(height * 0.7, 520, 600), room) / height}
      onClose={onClose}
      testID="home-filter-sheet"
    >
      <ScrollView
        ref={body}
        keyboardShouldPersistTaps="handled"
        alwaysBounceVertical={false}
        onContentSizeChange={revealAdvanced}
        contentContainerStyle={styles.body}
        testID="filter-sheet-body"
      >
        {sections.map((section) => (
          <FilterSection key={section.key} section={section} />
        ))}
        {props.advancedContent ? (
          <Disclosure
            label={props.advancedLabel ?? ''}
            isOpen={showsAdvanced}
            onToggle={toggleAdvanced}
            testID="home-filter-advanced-toggle"
          />
        ) : null}
        {showsAdvanced && props.advancedContent}
      </ScrollView>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: 20, padding: FILTER_SHEET_CONTENT_INSET, paddingTop: 4 },
  footer: { flexDirection: 'row', gap: 10 },
  apply: { flex: 1 },
});
