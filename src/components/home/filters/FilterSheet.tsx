import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { useResponsive } from '@design/layout/useResponsive';
import { BottomSheet } from '@design/overlays/BottomSheet';

import { clamp } from '@/core/values/numbers';
import type { FilterSheetSection } from '@/domain/home/filters/filterSheetSection';

import { Disclosure, FilterSection } from './FilterSection';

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

/** Holds no selection: a press takes effect at once through its section, and "apply" only closes. */
export function FilterSheet({ visible, title, sections, onReset, onClose, ...props }: FilterSheetProps) {
  const [showsAdvanced, setShowsAdvanced] = useState(false);
  const { height } = useResponsive();
  const room = Math.max(0, height - useSafeAreaInsets().top - 8);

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
      heightRatio={Math.min(clamp(height * 0.7, 520, 600), room) / height}
      onClose={onClose}
      testID="home-filter-sheet"
    >
      <View style={styles.body} testID="filter-sheet-body">
        {sections.map((section) => (
          <FilterSection key={section.key} section={section} />
        ))}
        {props.advancedContent ? (
          <Disclosure
            label={props.advancedLabel ?? ''}
            isOpen={showsAdvanced}
            onToggle={() => setShowsAdvanced(!showsAdvanced)}
            testID="home-filter-advanced-toggle"
          />
        ) : null}
        {showsAdvanced && props.advancedContent}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: 20 },
  footer: { flexDirection: 'row', gap: 10 },
  apply: { flex: 1 },
});
