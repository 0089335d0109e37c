import { useRouter } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { Notice } from '@design/states/Notice';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { asPublicEntityType } from '@/domain/entities/publicEntity';
import { joinLine } from '@/domain/events/labels/displayText';
import {
  type OrganizerDeskIdentity,
  selectOrganizerPerformanceEvents,
} from '@/domain/professional/organizerDesk';
import {
  ORGANIZER_DESK_SECTIONS,
  ORGANIZER_PUBLIC_SURFACES,
  type OrganizerDeskSection,
} from '@/domain/professional/organizerMode';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import type { OrganizerModeModel } from '@/hooks/professional/useOrganizerMode';
import { openEntityProfile } from '@/services/shell/navigation/openProfile';

import { MetricTile, MetricTiles } from '../analytics/MetricTiles';
import { DeskUpdates } from './DeskUpdates';
import { MetricGrid } from './MetricGrid';
import { OrganizerEventCard } from './OrganizerEventCard';
import { OrganizerLoop } from './OrganizerLoop';

interface DeskProps {
  model: OrganizerModeModel;
  identity: OrganizerDeskIdentity;
}

const SECTIONS: Record<OrganizerDeskSection, (props: DeskProps) => React.ReactNode> = {
  overview: Overview,
  events: Events,
  audience: Audience,
  updates: ({ model, identity: { entityId, entityType } }) => (
    <DeskUpdates entityId={entityId} entityType={entityType} onPublished={model.reload} />
  ),
  analytics: Analytics,
  profile: PublicProfile,
};

export function OrganizerDesk(props: DeskProps) {
  const { t } = useAppTranslation();
  const [section, setSection] = useState<OrganizerDeskSection>('overview');
  const { name, entityType, verified } = props.identity;
  const type = asPublicEntityType(entityType);
  const Section = SECTIONS[section];

  return (
    <>
      <View>
        <OvEyebrow>
          {joinLine(
            type && t(`entityProfile.type.${type}`),
            verified ? t('professionalProfiles.verified') : null,
          )}
        </OvEyebrow>
        <Text role="heading" variant="screenTitle">
          {name}
        </Text>
      </View>
      <ChoiceRail
        bleeds
        label={name}
        choices={ORGANIZER_DESK_SECTIONS.map((value) => ({
          value,
          label: t(`settings.organizerMode.section.${value}`),
        }))}
        value={section}
        onChange={setSection}
      />
      <Section {...props} />
    </>
  );
}

function Overview({ model, identity }: DeskProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { stage } = model.resolution;

  return (
    <>
      <MetricGrid compact model={model} />
      <OvActionButton
        label={t('settings.organizerMode.openStudio')}
        onPress={() => router.push('/create/manage')}
      />
      <Text variant="body" color="v3TextSecondary">
        {t('settings.organizerMode.thisWeek', { count: model.data?.thisWeek.length ?? 0 })}
      </Text>
      <Notice
        title={t(`settings.organizerMode.stage.${stage}.title`)}
        message={t(`settings.organizerMode.stage.${stage}.detail`)}
      />
      <OrganizerLoop entityId={identity.entityId} />
    </>
  );
}

function Events({ model: { data } }: DeskProps) {
  const { t } = useAppTranslation();
  if (!data?.events) return <InlineError message={t('settings.organizerMode.eventsFailed')} />;
  if (data.events.length === 0)
    return (
      <EmptyState
        variant="card"
        icon="calendar-outline"
        title={t('settings.organizerMode.noEvents')}
        body={t('settings.organizerMode.noEventsBody')}
      />
    );
  return selectOrganizerPerformanceEvents(data.events).map((event) => (
    <OrganizerEventCard key={event.eventId} event={event} data={data} />
  ));
}

function Audience({ model: { desk } }: DeskProps) {
  return (
    <MetricTiles>
      <MetricTile label="settings.organizerMode.metric.followers" value={desk?.followers} />
      <MetricTile label="settings.organizerMode.metric.growth" value={desk?.audienceGrowth} />
    </MetricTiles>
  );
}

function Analytics({ model, identity: { entityId } }: DeskProps) {
  const { t } = useAppTranslation();
  const router = useRouter();

  return (
    <>
      <MetricGrid model={model} />
      <OvActionButton
        tone="secondary"
        label={t('settings.organizerMode.openAnalytics')}
        onPress={() => router.push({ pathname: PROFILE_ROUTES.promoterAnalytics, params: { entityId } })}
      />
    </>
  );
}

function PublicProfile({ identity: { entityId: key, entityType, name, viaMembership } }: DeskProps) {
  const { t } = useAppTranslation();
  const router = useRouter();

  return (
    <>
      <OvActionButton
        label={t('settings.organizerMode.openPage')}
        onPress={() => openEntityProfile(router, { entityType, key, name })}
      />
      {!viaMembership && (
        <OvActionButton
          tone="secondary"
          label={t('settings.organizerMode.editPage')}
          onPress={() =>
            router.push({ pathname: '/entity/[type]/[key]/edit', params: { type: entityType, key } })
          }
        />
      )}
      <ListGroup title={t('settings.organizerMode.surfaces')}>
        {ORGANIZER_PUBLIC_SURFACES.map((surface) => (
          <ListRow
            key={surface}
            title={t(`settings.organizerMode.surface.${surface}.title`)}
            subtitle={t(`settings.organizerMode.surface.${surface}.detail`)}
          />
        ))}
      </ListGroup>
    </>
  );
}
