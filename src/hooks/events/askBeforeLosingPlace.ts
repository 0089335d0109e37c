import { t } from '@i18n/i18n';

import { showAppAlert } from '@/platform/feedback/alerts';

/**
 * Changes an RSVP. If the member would lose a place that they may not get back, asks first. Such a place is at a full
 * event, on its waitlist, or at an event whose deadline has passed.
 */
export function askBeforeLosingPlace(losesPlace: boolean, change: () => void): void {
  if (!losesPlace) return change();
  showAppAlert(t('eventPlanningHub.losingPlace.title'), t('eventPlanningHub.losingPlace.body'), [
    { text: t('common.close'), style: 'cancel' },
    { text: t('eventPlanningHub.losingPlace.confirm'), style: 'destructive', onPress: change },
  ]);
}
