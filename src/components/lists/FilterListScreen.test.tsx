import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';

import { usePagedRead } from '@/hooks/reads/usePagedRead';

import { FilterListScreen } from './FilterListScreen';

const PAGES = [['Ana', 'Ben'], ['Ben', 'Cleo'], ['Dara']];

let isOnline = true;
const asked: (number | null)[] = [];

async function readPage(after: number | null) {
  asked.push(after);
  if (!isOnline) return { ok: false, error: 'offline' } as const;
  const index = after ?? 0;
  const next = index + 1 < PAGES.length ? index + 1 : null;
  return { ok: true, data: { rows: PAGES[index] ?? [], next } } as const;
}

function People() {
  const [query, setQuery] = useState('');
  const {
    rows = [],
    status,
    paging,
    reload,
  } = usePagedRead<string, number, string>('people', readPage, String);
  return (
    <FilterListScreen
      title="People"
      searchQuery={query}
      onSearchQueryChange={setQuery}
      items={rows.filter((name) => name.includes(query))}
      keyExtractor={String}
      renderItem={(name) => <Text testID="name">{name}</Text>}
      isLoading={status === 'loading'}
      isOutdated={status === 'outdated'}
      onRefresh={reload}
      paging={paging}
      empty={{ title: 'Nobody' }}
      testID="people"
    />
  );
}

const names = () => screen.queryAllByTestId('name').map(({ props }) => props.children);
const reachEnd = () => act(async () => fireEvent(screen.getByTestId('people-rows'), 'endReached'));
const retry = () => act(async () => fireEvent.press(screen.getByText('Try again')));

// Use fake timers, because the list renders further rows after a timeout.
beforeEach(async () => {
  jest.useFakeTimers();
  isOnline = true;
  asked.length = 0;
  render(<People />);
  await act(async () => undefined);
});

test('keeps the rows when a page fails, reads that page again only at a retry, and shows no row twice', async () => {
  expect(names()).toEqual(['Ana', 'Ben']);
  isOnline = false;
  await reachEnd();
  await reachEnd();
  expect(asked).toEqual([null, 1]);

  isOnline = true;
  await retry();
  expect(names()).toEqual(['Ana', 'Ben', 'Cleo']);
  await reachEnd();
  await reachEnd();
  expect(names()).toEqual(['Ana', 'Ben', 'Cleo', 'Dara']);
  expect(asked).toEqual([null, 1, 1, 2]);
});

test('keeps loading pages at the end of the list until one contains a match', async () => {
  await act(async () => fireEvent.changeText(screen.getByLabelText('Search'), 'a'));
  await reachEnd();
  expect(names()).toEqual(['Ana', 'Dara']);
});

test('a search reads all remaining pages before it says that nobody was found', async () => {
  await act(async () => fireEvent.changeText(screen.getByLabelText('Search'), 'Dara'));
  expect(names()).toEqual(['Dara']);
  await act(async () => fireEvent.changeText(screen.getByLabelText('Search'), 'Zoe'));
  expect(screen.getByText('Nobody')).toBeTruthy();
});

test('a refresh that fails shows an error above the old rows', async () => {
  isOnline = false;
  const { refreshControl } = screen.getByTestId('people-rows').props;
  await act(async () => refreshControl.props.onRefresh());
  expect(screen.getByText(/Showing what we last loaded/)).toBeTruthy();
  expect(names()).toEqual(['Ana', 'Ben']);
  isOnline = true;
  await retry();
  expect(screen.queryByText(/Showing what we last loaded/)).toBeNull();
});
