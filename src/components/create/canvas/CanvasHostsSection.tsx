import { useState } from 'react';
import { ActivityIndicator } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { IconButton } from '@design/buttons/IconButton';
import { SearchField } from '@design/forms/SearchField';
import { Avatar } from '@design/media/Avatar';
import { InlineError } from '@design/states/InlineError';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useEditionColors } from '@design/theme/theme';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  addCreateCoHostPerson,
  canAddCreateCoHostPeople,
  type CreateCoHostPerson,
  filterCreateCoHostCandidates,
  MAX_CREATE_EVENT_COHOSTS,
  removeCreateCoHostPerson,
  resolveCreateCoHostPeople,
  serializeCreateCoHostPeople,
} from '@/domain/create/coHosts';
import type { CreateDraft } from '@/domain/create/createDraft';
import { displayableMediaUri } from '@/domain/media/mediaUri';
import { useUserSearch } from '@/hooks/search/useUserSearch';
import { useProfileStore } from '@/stores/profile/useProfileStore';

const MAX_CANDIDATES = 8;

interface CanvasHostsSectionProps {
  draft: CreateDraft;
  onChange: (patch: Partial<CreateDraft>) => void;
}

const HostAvatar = ({ name, uri }: { name: string; uri?: string | null }) => (
  <Avatar uri={displayableMediaUri(uri)} name={name} size={40} />
);

export function CanvasHostsSection({ draft, onChange }: CanvasHostsSectionProps) {
  const { t } = useAppTranslation();
  const [isAdding, setAdding] = useState(false);
  const profile = useProfileStore((store) => store.profile?.fanPassport);
  const people = resolveCreateCoHostPeople(draft);
  const canAdd = canAddCreateCoHostPeople(people);
  const name = profile?.displayName.trim() || t('common.you');

  function add(person: CreateCoHostPerson) {
    onChange(serializeCreateCoHostPeople(addCreateCoHostPerson(people, person)));
    setAdding(false);
  }

  return (
    <>
      <ListGroup
        title={t('create.canvas.hostsTitle')}
        footnote={t('create.canvas.hostsSubtitle', { count: MAX_CREATE_EVENT_COHOSTS })}
      >
        <ListRow
          leading={<HostAvatar name={name} uri={profile?.avatarUrl} />}
          title={name}
          subtitle={t('create.canvas.hostYou')}
          testID="event-canvas-primary-host"
        />
        {people.map((person, index) => (
          <ListRow
            key={person.userId || person.displayName}
            leading={<HostAvatar name={person.displayName} uri={person.avatarUrl} />}
            title={person.displayName}
            subtitle={t('create.canvas.listedCohost')}
            action={
              <IconButton
                icon="close"
                variant="plain"
                accessibilityLabel={t('create.canvas.removeCohostA11y', { name: person.displayName })}
                onPress={() => onChange(serializeCreateCoHostPeople(removeCreateCoHostPerson(people, index)))}
                testID={`event-canvas-cohost-remove-${index}`}
              />
            }
            testID={`event-canvas-cohost-${index}`}
          />
        ))}
        {canAdd && !isAdding && (
          <ListRow
            icon="person-add-outline"
            title={t('create.canvas.addCohost')}
            onPress={() => setAdding(true)}
            testID="event-canvas-add-cohost"
          />
        )}
      </ListGroup>
      {canAdd && isAdding && <CoHostSearch draft={draft} onPick={add} onCancel={() => setAdding(false)} />}
    </>
  );
}

function CoHostSearch({
  draft,
  onPick,
  onCancel,
}: {
  draft: CreateDraft;
  onPick: (person: CreateCoHostPerson) => void;
  onCancel: () => void;
}) {
  const { t } = useAppTranslation();
  const colors = useEditionColors();
  const [query, setQuery] = useState('');
  const search = useUserSearch(query, MAX_CANDIDATES);
  const candidates = filterCreateCoHostCandidates(
    search.users.map((user) => ({ ...user, username: user.username ?? undefined })),
    draft.coHosts,
    draft.coHostPeople,
  ).slice(0, MAX_CANDIDATES);

  return (
    <>
      <SearchField
        autoFocus
        value={query}
        onChangeText={setQuery}
        placeholder={t('create.canvas.searchCohosts')}
        testID="event-canvas-cohost-search"
      />
      {search.isLoading && <ActivityIndicator color={colors.v3Accent} />}
      {search.hasFailed && (
        <InlineError message={t('errors.couldNotLoad')} onRetry={() => void search.reload()} />
      )}
      {candidates.map(({ userId, displayName, username, avatarUrl, subtitle }) => (
        <ListRow
          key={userId}
          accessibilityLabel={t('create.canvas.addCohostNamed', { name: displayName })}
          leading={<HostAvatar name={displayName} uri={avatarUrl} />}
          title={displayName}
          subtitle={username ? `@${username.replace(/^@/, '')}` : translateKnownCopy(subtitle, t)}
          onPress={() => onPick({ userId, displayName, avatarUrl: avatarUrl ?? undefined })}
          testID={`event-canvas-cohost-result-${userId}`}
        />
      ))}
      {search.isSearching && !search.isLoading && !search.hasFailed && candidates.length === 0 && (
        <Text variant="supporting" color="v3TextSecondary">
          {t('create.canvas.noPeopleFound')}
        </Text>
      )}
      <GhostButton label={t('common.cancel')} onPress={onCancel} testID="event-canvas-cohost-cancel" />
    </>
  );
}
