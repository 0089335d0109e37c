/*
 * Formats one activity as a sentence whose translation key is chosen by the action type. A missing
 * actor or blank title gets general wording. English is the default, as `activityText` needs.
 */
import { translatorFor } from '@i18n/i18n';
import type { Translate } from '@i18n/translationKey';

import { trimToNull } from '@/core/text/trim';

import type { PulseRsvpActivityItem } from './activityTypes';

type Line = Pick<PulseRsvpActivityItem, 'actionType' | 'creatorName' | 'eventTitle'>;

export function formatActivityLine(line: Line, translate: Translate = translatorFor('en')): string {
  return translate(`pulse.activityLine.${line.actionType}`, {
    actor: line.creatorName ?? translate('pulse.unnamedCreator'),
    title: trimToNull(line.eventTitle) ?? translate('pulse.activityLine.untitledEvent'),
  });
}
