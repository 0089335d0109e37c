import type { MouseEvent } from 'react';

import type * as Adapter from './fieldFocus';

export const keepFieldFocused: typeof Adapter.keepFieldFocused = {
  onMouseDown: (event: MouseEvent) => event.preventDefault(),
};
