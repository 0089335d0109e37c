/*
 * Checks both steps behind the header: the selection is first reduced to what a view supports,
 * then described. One selection with a time, a category and a price runs through the four views.
 */
import { t } from '@i18n/i18n';

import type { HomeView } from '../homeViews';
import { describeFilterSelection, NO_FILTER_SELECTION, selectionForView } from './filterSelection';

test.each<[HomeView, string[]]>([
  ['events', ['Music', 'Happening now', 'Free']],
  ['map', ['Happening now', 'Free']],
  ['following', ['Happening now']],
  ['world_cup', []],
])('the header of the view %s shows only the filters that apply there', (view, labels) => {
  const { activeFilters } = NO_FILTER_SELECTION;
  const selection = {
    quickFilter: 'now',
    eventCategoryFilter: 'music',
    activeFilters: { ...activeFilters, price: 'free' },
  } as const;
  expect(describeFilterSelection(selectionForView(selection, view), t)).toEqual(labels);
});
