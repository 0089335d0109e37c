import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { foldWords } from '@/core/text/fold';

import { OvActionButton } from '../buttons/OvActionButton';
import { useListStart } from '../layout/useListStart';
import type { IconName } from '../media/Icon';
import { BottomSheet } from '../overlays/BottomSheet';
import { EmptyState } from '../states/EmptyState';
import { ListRow } from '../surfaces/ListRow';
import { Spacing } from '../tokens/spacing';
import { SearchField } from './SearchField';

export interface Choice<Value extends string> {
  value: Value;
  label: string;
  note?: string;
  icon?: IconName;
  testID?: string;
}

export type ChoiceProps<Value extends string> = { choices: readonly Choice<Value>[] } & (
  | { multiple?: false; value: Value | null | undefined; onChange: (value: Value) => void }
  | { multiple: true; value: readonly Value[]; onChange: (values: Value[]) => void }
);

type ChoiceSheetProps<Value extends string> = ChoiceProps<Value> & {
  visible: boolean;
  title: string;
  subtitle?: string;
  footer?: React.ReactNode;
  searchAbove?: number;
  onClose: () => void;
  testID?: string;
};

const MAX_WITHOUT_SEARCH = 12;

export const isChosen = <Value extends string>(props: ChoiceProps<Value>, value: Value) =>
  props.multiple ? props.value.includes(value) : props.value === value;

export function ChoiceSheet<Value extends string>(props: ChoiceSheetProps<Value>) {
  const { t } = useAppTranslation();
  const { choices, multiple, visible, title, subtitle, footer, onClose, testID } = props;
  const { searchAbove = MAX_WITHOUT_SEARCH } = props;
  const isLong = choices.length > searchAbove;

  function choose(value: Value) {
    if (!props.multiple) {
      props.onChange(value);
      return onClose();
    }
    const others = props.value.filter((chosen) => chosen !== value);
    props.onChange(others.length < props.value.length ? others : [...others, value]);
  }

  const drawRow = ({ value, label, note, icon, testID: rowID }: Choice<Value>) => (
    <ListRow
      key={value}
      role={multiple ? 'checkbox' : 'radio'}
      icon={icon}
      title={label}
      subtitle={note}
      selected={isChosen(props, value)}
      onPress={() => choose(value)}
      testID={rowID}
    />
  );

  return (
    <BottomSheet
      visible={visible}
      title={title}
      subtitle={subtitle}
      onClose={onClose}
      scroll={!isLong}
      heightRatio={isLong ? 0.8 : undefined}
      footer={multiple ? <OvActionButton label={t('common.done')} onPress={onClose} /> : footer}
      testID={testID}
    >
      <View role={multiple ? 'group' : 'radiogroup'} aria-label={title} style={isLong && styles.fill}>
        {isLong ? <SearchableList choices={choices} drawRow={drawRow} /> : choices.map(drawRow)}
      </View>
    </BottomSheet>
  );
}

interface SearchableListProps<Value extends string> {
  choices: readonly Choice<Value>[];
  drawRow: (choice: Choice<Value>) => React.JSX.Element;
}

function SearchableList<Value extends string>({ choices, drawRow }: SearchableListProps<Value>) {
  const { t } = useAppTranslation();
  const [query, setQuery] = useState('');
  const listRef = useListStart(query);
  const wanted = foldWords(query);
  const matches = choices.filter(({ label, note }) =>
    ` ${foldWords(`${label} ${note ?? ''}`)}`.includes(` ${wanted}`),
  );

  return (
    <>
      <SearchField value={query} onChangeText={setQuery} style={styles.search} />
      <FlatList
        ref={listRef}
        data={matches}
        keyExtractor={({ value }) => value}
        renderItem={({ item }) => drawRow(item)}
        keyboardShouldPersistTaps="handled"
        ListEmptyComponent={<EmptyState variant="plain" title={t('forms.choice.noMatches')} />}
        initialNumToRender={20}
        contentContainerStyle={styles.list}
      />
    </>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  search: { marginHorizontal: Spacing.sheetPadding, marginBottom: 4 },
  list: { paddingHorizontal: Spacing.sheetPadding, paddingBottom: Spacing.sheetPadding },
});
