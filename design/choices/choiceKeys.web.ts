import type { KeyboardEvent } from 'react';

import type * as Adapter from './choiceKeys';

const REACHABLE = ['radio', 'tab'].map((role) => `[role=${role}]:not([aria-disabled=true])`).join();

function moveByArrow(event: KeyboardEvent<HTMLElement>, choosesAtOnce: boolean, rowLength: number): void {
  const steps: Record<string, number> = {
    ArrowLeft: -1,
    ArrowRight: 1,
    ArrowUp: -rowLength,
    ArrowDown: rowLength,
  };
  const step = steps[event.key];
  const choices = [...event.currentTarget.querySelectorAll<HTMLElement>(REACHABLE)];
  const index = choices.findIndex((choice) => choice === event.target);
  if (!step || index < 0) return;

  event.preventDefault();
  // The rows of a month have different lengths. So a step from its last row to its first would change the weekday.
  const next = rowLength > 1 ? choices[index + step] : choices.at((index + step) % choices.length);
  next?.focus();
  // The arrow keys only focus a tab and never choose it, because opening each tab on the way could load its content.
  if (choosesAtOnce && next?.role === 'radio') next.click();
}

export const arrowKeyProps: typeof Adapter.arrowKeyProps = (choosesAtOnce, rowLength = 1) => ({
  onKeyDown: (event: KeyboardEvent<HTMLElement>) => moveByArrow(event, choosesAtOnce, rowLength),
});

export const tabStopProps: typeof Adapter.tabStopProps = (role, isTabStop) =>
  role === 'radio' || role === 'tab' ? { tabIndex: isTabStop ? 0 : -1 } : undefined;
