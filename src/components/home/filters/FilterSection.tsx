import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { ChipGroup } from '@design/choices/ChipGroup';
import { Icon } from '@design/media/Icon';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';

import type { FilterSheetOption, FilterSheetSection } from '@/domain/home/filters/filterSheetSection';

type SectionProps = { section: FilterSheetSection };

export function FilterSection({ section }: SectionProps) {
  return (
    <View style={styles.section}>
      <OvEyebrow>{section.title}</OvEyebrow>
      {section.mode === 'segmented' ? (
        <FilterChipRow section={section} options={section.options} />
      ) : (
        <ChipsSection section={section} />
      )}
    </View>
  );
}

interface FilterChipRowProps extends SectionProps {
  options: readonly FilterSheetOption[];
  rowKey?: string;
}

function FilterChipRow({ section, options, rowKey = section.key }: FilterChipRowProps) {
  const isSegmented = section.mode === 'segmented';
  return (
    <ChipGroup
      role="button"
      compact={!isSegmented}
      label={section.title}
      choices={options.map(({ key, label }) => ({
        value: key,
        label,
        testID: `filter-sheet-${isSegmented ? 'segment' : 'chip'}-${section.key}-${key}`,
      }))}
      values={section.selectedKeys}
      onToggle={section.onToggle}
      chipStyle={isSegmented && styles.segment}
      testID={`filter-sheet-chip-row-${rowKey}`}
    />
  );
}

function ChipsSection({ section }: SectionProps) {
  const { moreOptions = [], moreLabel = '' } = section;
  const [showsMore, setShowsMore] = useState(false);
  const shownExtras = moreOptions.filter(({ key }) => showsMore || section.selectedKeys.includes(key));

  return (
    <>
      <FilterChipRow section={section} options={section.options} />
      <FilterChipRow section={section} options={shownExtras} rowKey={`${section.key}-more`} />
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
  // Each segment starts with a minimum width. So a long word takes space from the other segments instead of
  // being broken.
  segment: { flexGrow: 1, flexBasis: 90, minHeight: 44, justifyContent: 'center', paddingHorizontal: 12 },
  disclosure: { alignSelf: 'flex-start', minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 4 },
});
