/*
 * Holds the list of pulse tabs and reads their texts from the translations. Texts are looked up at
 * each call, so after a language change a caller has to ask again. The key list gives both the tab
 * type and the order of the filter options, and a new key needs its own texts under `pulse.tabs`.
 */
import { hasTranslation, t } from '@i18n/i18n';

const PULSE_TAB_KEYS = [
  'nearby',
  'live_now',
  'trending',
  'following',
  'world_cup',
  'sports',
  'music',
  'nightlife',
] as const;

export type PulseTabKey = (typeof PULSE_TAB_KEYS)[number];

export type PulseTabConfig = {
  label: string;
  subtitle: string;
  liveAroundTitle: string;
  liveStripTitle: string;
  rsvpSectionTitle: string;
  primarySectionTitle: string;
  emptyTitle: string;
  emptyBody: string;
  /** The text above the cards that replace an empty tab's content. */
  fallbackBody?: string;
};

export function getPulseTabConfig(id: PulseTabKey): PulseTabConfig {
  // This text is optional, so the key is looked up before it is translated. Without a translation
  // the property is left out altogether.
  const fallbackKey: string = `pulse.tabs.${id}.fallbackBody`;
  return {
    label: t(`pulse.tabs.${id}.label`),
    subtitle: t(`pulse.tabs.${id}.subtitle`),
    liveAroundTitle: t(`pulse.tabs.${id}.liveAroundTitle`),
    liveStripTitle: t(`pulse.tabs.${id}.liveStripTitle`),
    rsvpSectionTitle: t(`pulse.tabs.${id}.rsvpSectionTitle`),
    primarySectionTitle: t(`pulse.tabs.${id}.primarySectionTitle`),
    emptyTitle: t(`pulse.tabs.${id}.emptyTitle`),
    emptyBody: t(`pulse.tabs.${id}.emptyBody`),
    ...(hasTranslation(fallbackKey) && { fallbackBody: t(fallbackKey) }),
  };
}

export function getPulseFilterOptions(): { id: PulseTabKey; label: string }[] {
  return PULSE_TAB_KEYS.map((id) => ({ id, label: t(`pulse.tabs.${id}.label`) }));
}
