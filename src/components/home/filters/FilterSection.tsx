import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';

import type { FilterSheetOption, FilterSheetSection } from '@/domain/home/filters/filterSheetSection';

type SectionProps = { section: FilterSheetSection };

export function FilterSection({ section }: SectionProps) {
  return (
    <View role="group" aria-label={section.title} style={styles.section}>
      <OvEyebrow>{section.title}</OvEyebrow>
      {section.mode === 'segmented' ? <SegmentedRow section={section} /> : <ChipsSection section={section} />}
    </View>
  );
}

function FilterChipRow({ sectionKey, children }: { sectionKey: string; children: ReactNode }) {
  return (
    <View style={styles.row} testID={`filter-sheet-chip-row-${sectionKey}`}>
      {children}
    </View>
  );
}

function SegmentedRow({ section }: SectionProps) {
  return (
    <FilterChipRow sectionKey={section.key}>
      {section.options.map(({ key, label }) => (
        <OvChip
          key={key}
          label={label}
          selected={section.selectedKeys.includes(key)}
          onPress={() => section.onToggle(key)}
          style={styles.segment}
          testID={`filter-sheet-segment-${section.key}-${key}`}
        />
      ))}
    </FilterChipRow>
  );
}

function ChipsSection({ section }: SectionProps) {
  const { moreOptions = [], moreLabel = '' } = section;
  const [showsMore, setShowsMore] = useState(false);
  const renderChip = ({ key, label }: FilterSheetOption) => (
    <OvChip
      key={key}
      compact
      label={label}
      selected={section.selectedKeys.includes(key)}
      onPress={() => section.onToggle(key)}
      testID={`filter-sheet-chip-${section.key}-${key}`}
    />
  );
  // A choice that is in force stays in sight while the others are folded away.
  const shownExtras = moreOptions.filter(({ key }) => showsMore || section.selectedKeys.includes(key));

  return (
    <>
      {section.options.length > 0 && (
        <FilterChipRow sectionKey={section.key}>{section.options.map(renderChip)}</FilterChipRow>
      )}
      {shownExtras.length > 0 && (
        <FilterChipRow sectionKey={`${section.key}-more`}>{shownExtras.map(renderChip)}</FilterChipRow>
      )}
      {moreOptions.length > 0 && (
        <Disclosure label={moreLabel} isOpen={showsMore} onToggle={() => setShowsMore(!showsMore)} />
      )}
    </>
  );
}

interface DisclosureProps {
  label: string;
  isOpen: boolean;
  onToggle: () => void;
  testID?: string;
}

export function Disclosure({ label, isOpen, onToggle, testID }: DisclosureProps) {
  return (
    <Touchable
      aria-expanded={isOpen}
      hitSlop={8}
      onPress={onToggle}
      style={styles.disclosure}
      testID={testID}
    >
      <Text variant="navigation" color="v3TextSecondary">
        {label}
      </Text>
      <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={16} color="v3TextSecondary" />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  section: { gap: Spacing.pillGap },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: Spacing.pillGap },
  // From their own width, so that a long word takes room from its neighbours and is never broken.
  segment: { flexGrow: 1, minHeight: 44, justifyContent: 'center', paddingHorizontal: 12 },
  disclosure: { alignSelf: 'flex-start', minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 4 },
});
