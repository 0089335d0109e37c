import type { Translate } from '@i18n/translationKey';

/** A stored event has to have a title. One that its author left open gets these. */
export const UNTITLED_DRAFT = 'Untitled draft';
export const UNTITLED_EVENT = 'Untitled event';

/** What the author wrote, which may be nothing yet. */
export const writtenEventTitle = (title: string): string =>
  title === UNTITLED_DRAFT || title === UNTITLED_EVENT ? '' : title;

export const nameOwnEvent = (title: string, translate: Translate): string =>
  writtenEventTitle(title) || translate('create.canvas.untitledEvent');
