import type { IconName } from '@design/media/Icon';
import type { TranslationKey } from '@i18n/translationKey';

import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import type { PlainHref } from '@/domain/shell/routeHref';

interface ProfileTabLink {
  labelKey: TranslationKey;
  icon: IconName;
  href: PlainHref;
}

/** The screens that the profile tab leads to, in the order of its rows. */
export const PROFILE_TAB_LINKS: readonly ProfileTabLink[] = [
  { labelKey: 'settings.hub.title', icon: 'settings-outline', href: PROFILE_ROUTES.settings },
  { labelKey: 'myPlansV31.title', icon: 'calendar-outline', href: PROFILE_ROUTES.myPlans },
  { labelKey: 'create.tab.studio', icon: 'albums-outline', href: '/create/manage' },
  {
    labelKey: 'professionalProfiles.title',
    icon: 'briefcase-outline',
    href: PROFILE_ROUTES.professionalProfiles,
  },
  { labelKey: 'following.lists.suggestedForYou', icon: 'sparkles-outline', href: '/following/suggested' },
  { labelKey: 'following.v6Directory.findFriends', icon: 'person-add-outline', href: '/following/users' },
  { labelKey: 'travelMode.screen.title', icon: 'airplane-outline', href: PROFILE_ROUTES.travelMode },
  {
    labelKey: 'notifications.settings.title',
    icon: 'notifications-outline',
    href: PROFILE_ROUTES.notificationSettings,
  },
  { labelKey: 'profileTab.quickTour', icon: 'compass-outline', href: PROFILE_ROUTES.quickTour },
];
