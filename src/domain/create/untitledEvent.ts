import type { Translate } from '@i18n/translationKey';

/** A stored event must have a title. These are the placeholders for an event without one. */
export const UNTITLED_DRAFT = 'Untitled draft';
export const UNTITLED_EVENT = 'Untitled event';

export const writtenEventTitle = (title: string): string =>
  title === UNTITLED_DRAFT || title === UNTITLED_EVENT ? '' : title;

export const nameOwnEvent = (title: string, translate: Translate): string =>
  writtenEventTitle(title) || translate('create.canvas.untitledEvent');
