import { useState, useTransition } from 'react';

import { SearchField } from '@design/forms/SearchField';

interface ListSearchFieldProps {
  query: string;
  onQueryChange: (text: string) => void;
  label: string;
}

/** Shows each keystroke immediately. The list updates in a transition, which the next keystroke can interrupt. */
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
