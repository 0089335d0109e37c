import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { ProfessionalHome } from '@/domain/professional/professionalHomes';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useCreatePublishAttemptId } from '@/hooks/forms/useCreatePublishAttemptId';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import { createCuratedList } from '@/services/curated/curatedListWrites';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { CuratorAccess } from '../CuratorAccess';
import { CuratedListFields } from './CuratedListFields';

export function CuratedListCreateScreen({ curatorEntityId }: { curatorEntityId: string }) {
  return (
    <CuratorAccess target={{ entityId: curatorEntityId }}>
      {(curator) => <CreateForm curator={curator} />}
    </CuratorAccess>
  );
}

function CreateForm({ curator }: { curator: ProfessionalHome }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isInSight = useInSight();
  const { backendCityKey } = useDiscoveryCityAnchor();
  const [draft, setDraft] = useState({ title: '', description: '', cityKey: backendCityKey ?? '' });
  const [error, setError] = useState<string>();
  const { running, attempt } = useSingleAttempt<'create'>();
  const attemptId = useCreatePublishAttemptId();
  const release = useLeaveGuard(Boolean(draft.title.trim() || draft.description.trim()));
  const canCreate = draft.title.trim() !== '' && draft.cityKey !== '';

  const onCreate = () =>
    attempt('create', async () => {
      setError(undefined);
      const list = await createCuratedList({
        id: attemptId.peekOrCreate(),
        curatorEntityId: curator.entityId,
        ...draft,
      });
      if (!list.ok) return setError(list.error.userMessage);
      release();
      if (isInSight()) router.replace({ pathname: '/curated-list/[id]/edit', params: { id: list.data } });
    });

  return (
    <Screen
      eyebrow={curator.label}
      title={t('curatedLists.create.title')}
      subtitle={t('curatedLists.create.intro')}
      onBack={() => goBackOrHome(router)}
      closed={running !== null}
      footer={
        <View style={styles.footer}>
          <InlineError message={error} />
          <OvActionButton
            label={t('curatedLists.create.submit')}
            busy={running !== null}
            disabled={!canCreate}
            onPress={() => void onCreate()}
            testID="curated-list-create"
          />
        </View>
      }
      testID="curated-list-create-screen"
    >
      <CuratedListFields draft={draft} onChange={(patch) => setDraft((last) => ({ ...last, ...patch }))} />
      <Text variant="supporting" color="v3TextSecondary">
        {t('curatedLists.create.draftNote')}
      </Text>
    </Screen>
  );
}

const styles = StyleSheet.create({ footer: { gap: 8 } });
