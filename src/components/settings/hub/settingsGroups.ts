import type { IconName } from '@design/media/Icon';
import type { TranslationKey } from '@i18n/translationKey';

import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import type { PlainHref } from '@/domain/shell/routeHref';

export interface SettingsLink {
  labelKey: TranslationKey;
  detailKey?: TranslationKey;
  icon: IconName;
  href: PlainHref;
}

interface SettingsLinkGroup {
  titleKey: TranslationKey;
  links: readonly SettingsLink[];
}

/** The links in the lower part of the main settings screen. */
export const SETTINGS_GROUPS: readonly SettingsLinkGroup[] = [
  {
    titleKey: 'settings.hub.activity',
    links: [
      { labelKey: 'myPlansV31.title', icon: 'calendar-outline', href: PROFILE_ROUTES.myPlans },
      { labelKey: 'create.tab.studio', icon: 'albums-outline', href: '/create/manage' },
      { labelKey: 'settings.hub.fanPulse', icon: 'pulse-outline', href: PROFILE_ROUTES.fanPulse },
    ],
  },
  {
    titleKey: 'settings.hub.people',
    links: [
      { labelKey: 'profile.blockedUsers.title', icon: 'ban-outline', href: PROFILE_ROUTES.blockedUsers },
      { labelKey: 'following.v6Directory.findFriends', icon: 'person-add-outline', href: '/following/users' },
      { labelKey: 'following.lists.suggestedForYou', icon: 'sparkles-outline', href: '/following/suggested' },
    ],
  },
  {
    titleKey: 'settings.hub.app',
    links: [
      {
        labelKey: 'notifications.settings.title',
        icon: 'notifications-outline',
        href: PROFILE_ROUTES.notificationSettings,
      },
      {
        labelKey: 'settings.location.title',
        icon: 'location-outline',
        href: PROFILE_ROUTES.locationSettings,
      },
      { labelKey: 'v4Cards.title', icon: 'color-palette-outline', href: PROFILE_ROUTES.cardAppearance },
      {
        labelKey: 'settings.accessibility.title',
        icon: 'accessibility-outline',
        href: PROFILE_ROUTES.accessibilitySettings,
      },
      {
        labelKey: 'settings.more.title',
        icon: 'ellipsis-horizontal-outline',
        href: PROFILE_ROUTES.moreSettings,
      },
    ],
  },
  {
    titleKey: 'settings.hub.account',
    links: [
      {
        labelKey: 'settings.account.title',
        detailKey: 'settings.account.summary',
        icon: 'person-circle-outline',
        href: PROFILE_ROUTES.accountSettings,
      },
      {
        labelKey: 'settings.hub.professional',
        detailKey: 'settings.hub.professionalSummary',
        icon: 'briefcase-outline',
        href: PROFILE_ROUTES.professionalProfiles,
      },
    ],
  },
];
