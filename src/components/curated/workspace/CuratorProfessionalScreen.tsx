import { useIsFocused, useRouter } from 'expo-router';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MetricTile, MetricTiles } from '@/components/professional/analytics/MetricTiles';
import { curatedListState } from '@/domain/curated/curatedList';
import type { ProfessionalHome } from '@/domain/professional/professionalHomes';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchCuratorWorkspace } from '@/services/curated/curatorWorkspace';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { CuratedListCard } from '../CuratedListCard';
import { CuratorAccess } from '../CuratorAccess';

interface CuratorProfessionalScreenProps {
  mode: 'collections' | 'insights';
  curatorEntityId: string;
}

const STATE_LABELS = {
  hidden: 'curatedLists.hidden',
  draft: 'curatedLists.workspace.draft',
  over: 'curatedLists.workspace.over',
  public: undefined,
} as const;

const useWorkspace = (entityId: string) =>
  useScopedRead(entityId ? `curator:${entityId}` : null, () => fetchCuratorWorkspace(entityId), {
    isInView: useIsFocused(),
  });

export function CuratorProfessionalScreen({ mode, curatorEntityId }: CuratorProfessionalScreenProps) {
  // Load the workspace while the access check is still running.
  const workspace = useWorkspace(curatorEntityId);
  return (
    <CuratorAccess target={{ entityId: curatorEntityId }}>
      {(curator) => <Workspace mode={mode} curator={curator} workspace={workspace} />}
    </CuratorAccess>
  );
}

interface WorkspaceProps {
  mode: CuratorProfessionalScreenProps['mode'];
  curator: ProfessionalHome;
  workspace: ReturnType<typeof useWorkspace>;
}

function Workspace({ mode, curator, workspace }: WorkspaceProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { entityId } = curator;
  const { data, error, status } = workspace;
  const create = () =>
    router.push({ pathname: '/curated-list/create', params: { curatorEntityId: entityId } });
  const edit = (id: string) => router.push({ pathname: '/curated-list/[id]/edit', params: { id } });

  return (
    <Screen
      eyebrow={curator.label}
      title={t(`curatedLists.workspace.${mode}`)}
      onBack={() => goBackOrHome(router)}
      onRefresh={() => void workspace.reload()}
      refreshing={status === 'refreshing'}
      footer={
        mode === 'collections' ? (
          <OvActionButton label={t('curatedLists.workspace.create')} icon="add" onPress={create} />
        ) : undefined
      }
      testID={`curator-${mode}`}
    >
      {!data && status === 'loading' && <LoadingState variant="skeleton" bleeds />}
      {error && <InlineError message={t('curatedLists.loadError')} onRetry={() => void workspace.reload()} />}
      {data && (
        <MetricTiles>
          <MetricTile
            label="curatedLists.workspace.published"
            value={data.lists.filter(({ publishedAt, isHidden }) => publishedAt && !isHidden).length}
            testID="curator-published-lists"
          />
          <MetricTile
            label="curatedLists.workspace.events"
            value={data.upcomingEventCount}
            testID="curator-upcoming-events"
          />
          {mode === 'insights' && (
            <MetricTile
              label="curatedLists.workspace.followers"
              value={data.followerCount}
              testID="curator-followers"
            />
          )}
        </MetricTiles>
      )}
      {mode === 'collections' && status !== 'loading' && (
        <ListGroup>
          <ListRow
            icon="bar-chart-outline"
            title={t('curatedLists.workspace.insights')}
            onPress={() => router.push({ pathname: PROFILE_ROUTES.curatorInsights, params: { entityId } })}
            testID="curator-open-insights"
          />
        </ListGroup>
      )}
      {data?.lists.length === 0 && (
        <EmptyState
          variant="card"
          title={t('curatedLists.workspace.emptyTitle')}
          body={t('curatedLists.workspace.emptyBody')}
        />
      )}
      {mode === 'collections' &&
        data?.lists.map((list) => {
          const state = STATE_LABELS[curatedListState(list)];
          return <CuratedListCard key={list.id} list={list} state={state && t(state)} onPress={edit} />;
        })}
    </Screen>
  );
}
