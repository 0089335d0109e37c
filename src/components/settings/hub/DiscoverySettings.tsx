/*
 * Lists the settings that affect what a member discovers and how others find them. Most rows
 * summarise the current choice in their subtitle and open the screen where it is edited, while
 * matchday mode is switched in place. The profile comes from the parent and is split up so that
 * rows get just the part they show. The matchday row is the exception, as it takes its state from
 * `useMatchday` and may be absent.
 */
import { useRouter } from 'expo-router';

import { SwitchRow } from '@design/forms/SwitchRow';
import { Badge } from '@design/surfaces/Badge';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import { localizeCultureLabel } from '@/domain/profile/display/cultureLabel';
import { resolveProfileLanguageLabel } from '@/domain/profile/display/profileLanguages';
import type { Profile } from '@/domain/profile/profile';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { formatTravelDateRangeLabel, getTravelModeSafeLocationLabel } from '@/domain/travel/travelLabels';
import type { TravelModeState } from '@/domain/travel/travelModeState';
import { useHasOpened } from '@/hooks/shell/useHasOpened';
import { useMatchday } from '@/hooks/sports/useMatchday';

import { UpForRandomToggle } from './UpForRandomToggle';

export function DiscoverySettings({ profile }: { profile: Profile }) {
  const { t } = useAppTranslation();
  const router = useRouter();

  return (
    <ListGroup title={t('settings.hub.discovery')}>
      <LanguageCultureRow {...profile} />
      <TravelModeRow travelMode={profile.travelMode} />
      <UpForRandomToggle enabled={profile.upForRandom.enabled} />
      <ListRow
        icon="football-outline"
        title={t('settings.sportsMatchday.title')}
        subtitle={t('settings.sportsMatchday.subtitle')}
        onPress={() => router.push(PROFILE_ROUTES.sportsMatchday)}
        testID="profile-settings-sports-row"
      />
      <MatchdayRow />
      <PrivacyVisibilityRow {...profile.privacy} />
    </ListGroup>
  );
}

/**
 * Summarises languages and cultures in one line, as both are edited on the same screen.
 */
function LanguageCultureRow({ languages, cultures }: Pick<Profile, 'languages' | 'cultures'>) {
  const { t } = useAppTranslation();
  const router = useRouter();
  // Languages come before cultures. With neither, the joined text is an empty string, not
  // undefined, so the subtitle needs `||` to fall back to the text for no choice.
  const labels = [
    ...languages.map(({ code }) => resolveProfileLanguageLabel(code, t)),
    ...cultures.map((culture) => localizeCultureLabel(culture, t)),
  ];

  return (
    <ListRow
      icon="chatbubbles-outline"
      title={t('settings.languageCulture')}
      subtitle={labels.join(' · ') || t('settings.languageCultureEmpty')}
      onPress={() => router.push(PROFILE_ROUTES.editLanguages)}
    />
  );
}

/**
 * The badge and the subtitle depend on the same `isOn`, so they cannot contradict each other.
 */
function TravelModeRow({ travelMode }: { travelMode: TravelModeState }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { isActive, city, startDate, endDate } = travelMode;
  // Being active is not enough: a city that is missing or holds just spaces counts as off, because
  // there would be no destination to show.
  const isOn = isActive && Boolean(city?.trim());
  // The dates appear only as a pair. With one of them missing, the range is left out and the
  // location stands alone. The result is used just when travel mode is on.
  const trip = [
    getTravelModeSafeLocationLabel(travelMode),
    startDate && endDate ? formatTravelDateRangeLabel(startDate, endDate) : undefined,
  ];

  return (
    <ListRow
      icon="airplane-outline"
      title={t('travelMode.screen.title')}
      subtitle={isOn ? joinLine(...trip) : t('travelMode.row.inactiveSubtitle')}
      trailing={
        isOn ? (
          <Badge label={t('travelMode.row.onBadge')} testID="profile-settings-travel-mode-on" />
        ) : undefined
      }
      onPress={() => router.push(PROFILE_ROUTES.travelMode)}
      testID="profile-settings-travel-mode-row"
    />
  );
}

/**
 * Needs no props and can decide by itself to show nothing, so the list can render it
 * unconditionally.
 */
function MatchdayRow() {
  const { t } = useAppTranslation();
  const { matchdayEnabled, matchdayOffered, campaignEntryPointsEnabled, setMatchdayEnabled } = useMatchday();
  // Keep the row after the member turns it off, so that they can turn it on again.
  const isOffered = useHasOpened(campaignEntryPointsEnabled || matchdayOffered);
  // Returns after the hooks above have run, since React needs the same hooks in the same order on
  // each render.
  if (!isOffered) return null;

  return (
    <SwitchRow
      icon="trophy-outline"
      title={t('settings.matchdayMode')}
      subtitle={t('settings.matchdayModeSubtitle')}
      value={matchdayEnabled}
      onValueChange={setMatchdayEnabled}
      testID="profile-settings-matchday-row"
    />
  );
}

/**
 * The keys are the stored visibility values, looked up without a fallback, so a new value needs a
 * label here.
 */
const VISIBILITY_LABELS = {
  public: 'settings.privacyPublic',
  private: 'settings.privacyPrivate',
  event_only: 'settings.privacyEventOnly',
} as const;

/**
 * Puts two separate privacy settings in one subtitle: who can see the profile, and whether fan
 * energy is shown as on or off.
 */
function PrivacyVisibilityRow({ profileVisibility, fanEnergy }: Profile['privacy']) {
  const { t } = useAppTranslation();
  const router = useRouter();
  // Label and value are joined through a translated pattern, which leaves their order and
  // punctuation to the language.
  const energy = t('common.labelled', {
    label: t('settings.fanEnergyLabel'),
    value: t(fanEnergy.enabled ? 'settings.privacyFanEnergyOn' : 'settings.privacyFanEnergyOff'),
  });

  return (
    <ListRow
      icon="lock-closed-outline"
      title={t('settings.privacyVisibility')}
      subtitle={`${t(VISIBILITY_LABELS[profileVisibility])} · ${energy}`}
      onPress={() => router.push(PROFILE_ROUTES.privacy)}
      testID="profile-settings-privacy-row"
    />
  );
}
