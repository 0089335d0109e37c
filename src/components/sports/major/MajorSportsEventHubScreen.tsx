import { useRouter } from 'expo-router';
import { useState } from 'react';

import { ChoiceRail } from '@design/choices/ChoiceRail';
import { Screen } from '@design/layout/Screen';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { OvV6EditorialHero } from '@design/surfaces/OvV6EditorialHero';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { resolveMajorSportsHubArtwork } from '@/domain/sports/majorEvents/artwork';
import type { MajorEvent } from '@/domain/sports/majorEvents/majorEvent';
import {
  resolveMajorSportsDateLabelKey,
  resolveMajorSportsStatusKey,
} from '@/domain/sports/majorEvents/moments';
import { getMajorEventConfig } from '@/domain/sports/majorEvents/registry';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useReleaseRouteTransition } from '@/hooks/shell/useReleaseRouteTransition';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { useMajorSportsSchedule } from '@/hooks/sports/useMajorSports';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { majorSportsRouteKey } from '@/services/shell/navigation/pushOnce';

import { HubAround } from './HubAround';
import { HubParticipants } from './HubParticipants';
import { HubSchedule } from './HubSchedule';

const TABS = ['today', 'schedule', 'participants', 'around'] as const;
type Tab = (typeof TABS)[number];

export function MajorSportsEventRoute() {
  const { t } = useAppTranslation();
  const config = getMajorEventConfig(useRouteParam('eventId') ?? '');
  return config?.experience ? (
    <MajorSportsEventHubScreen key={config.id} config={config} />
  ) : (
    <RouteNotFoundState title={t('majorSports.notFoundTitle')} message={t('majorSports.notFoundMessage')} />
  );
}

export function MajorSportsEventHubScreen({ config }: { config: MajorEvent }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const [tab, setTab] = useState<Tab>('today');
  const schedule = useMajorSportsSchedule(config);
  const { cityKey } = useDiscoveryCityAnchor();
  useReleaseRouteTransition(majorSportsRouteKey(config.id));

  const { experience } = config;
  if (!experience) return null;
  const name = config.displayNameKey ? t(config.displayNameKey) : config.displayName;
  const city = localizeStoredCityName(experience.market.displayName, experience.market.cityKey, t);
  const place = joinLine(experience.venueName, city);
  const status = t(resolveMajorSportsStatusKey(config.id));
  // Fans of a tournament with players, such as in tennis, meet in its host city. Fans of team sports meet everywhere.
  const isHosted = config.players !== undefined;
  const tabLabels: Record<Tab, string> = {
    today: t('majorSports.tabs.today'),
    schedule: t('majorSports.tabs.schedule'),
    participants: t(isHosted ? 'majorSports.tabs.players' : 'majorSports.tabs.teams'),
    around: isHosted ? t('majorSports.tabs.aroundHost', { city }) : t('majorSports.tabs.around'),
  };

  return (
    <Screen title={name} onBack={() => goBackOrHome(router)} testID="major-sports-hub">
      <OvV6EditorialHero
        eyebrow={joinLine(isHosted ? experience.competition : null, status).toUpperCase()}
        title={t(resolveMajorSportsDateLabelKey(config.id) ?? experience.dateLabelKey)}
        subtitle={experience.shape === 'team' ? undefined : place}
        source={resolveMajorSportsHubArtwork(config.id, cityKey)}
        minHeight={180}
      />
      {experience.overviewCopyKey && (
        <Text variant="body" color="v3TextSecondary">
          {t(experience.overviewCopyKey)}
        </Text>
      )}
      <ChoiceRail
        look="tabs"
        choices={TABS.map((value) => ({ value, label: tabLabels[value] }))}
        value={tab}
        onChange={setTab}
        label={name}
        bleeds
        testID="major-sports-tabs"
      />
      {(tab === 'today' || tab === 'schedule') && (
        <HubSchedule
          config={config}
          schedule={schedule}
          tab={tab}
          label={experience.shape === 'team' ? name : experience.competition}
        />
      )}
      {tab === 'participants' && <HubParticipants config={config} />}
      {tab === 'around' && <HubAround config={config} />}
      {tab !== 'around' && experience.officialLinks.length > 0 && (
        <ListGroup>
          {experience.officialLinks.map(({ labelKey, url }) => (
            <ListRow
              key={url}
              icon="open-outline"
              title={t(labelKey)}
              onPress={() => void openExternalUrlOrAlert(url)}
            />
          ))}
        </ListGroup>
      )}
    </Screen>
  );
}
