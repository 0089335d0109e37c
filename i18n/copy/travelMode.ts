import { t } from '../i18n';
import english from '../locales/en/copy.json';
import { localizedCopy } from '../localizedCopy';

const defaults = english.TRAVEL_MODE_COPY;

/** "Austin, TX" becomes "Austin". */
const cityOf = (label: string) => label.split(',')[0]?.trim() || label;

export const TRAVEL_MODE_COPY = localizedCopy('copy.TRAVEL_MODE_COPY', {
  ...defaults,
  home: {
    ...defaults.home,
    fallbackSectionLabel: (label: string) => t('copy.builders.popularOutside', { city: cityOf(label) }),
  },
  pulse: {
    ...defaults.pulse,
    outsideSectionLabel: (city: string) => t('copy.builders.popularOutside', { city }),
    rsvpOutsideSectionLabel: (label: string) => t('copy.builders.activityOutside', { city: cityOf(label) }),
    emptyLocalTitle: (city: string) => t('copy.builders.noScenesForDates', { city }),
  },
});
