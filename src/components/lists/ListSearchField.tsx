import { useState, useTransition } from 'react';

import { SearchField } from '@design/forms/SearchField';

interface ListSearchFieldProps {
  query: string;
  onQueryChange: (text: string) => void;
  label: string;
}

/** Shows each key at once. The list that it searches follows when there is time, and waits for the next key. */
export function ListSearchField({ query, onQueryChange, label }: ListSearchFieldProps) {
  const [typed, setTyped] = useState(query);
  const [isSearching, startSearch] = useTransition();

  function changeText(text: string) {
    setTyped(text);
    startSearch(() => onQueryChange(text));
  }

  return (
    <SearchField
      value={isSearching ? typed : query}
      onChangeText={changeText}
      placeholder={label}
      accessibilityLabel={label}
    />
  );
}
