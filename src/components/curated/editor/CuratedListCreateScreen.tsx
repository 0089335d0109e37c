import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceField } from '@design/forms/ChoiceField';
import { TextField } from '@design/forms/TextField';
import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { LIST_CITY_CHOICES } from '@/domain/curated/listCities';
import type { ProfessionalHome } from '@/domain/professional/professionalHomes';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { createCuratedList } from '@/services/curated/curatedListWrites';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { CuratorAccess } from '../CuratorAccess';

export function CuratedListCreateScreen({ curatorEntityId }: { curatorEntityId: string }) {
  return (
    <CuratorAccess target={{ entityId: curatorEntityId }}>
      {(curator) => <CreateForm curator={curator} />}
    </CuratorAccess>
  );
}

/** Names a new list. It stays a draft until its curator publishes it from the editor. */
function CreateForm({ curator }: { curator: ProfessionalHome }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { backendCityKey } = useDiscoveryCityAnchor();
  const [title, setTitle] = useState('');
  const [description, setDescription] = useState('');
  const [cityKey, setCityKey] = useState(backendCityKey ?? '');
  const [error, setError] = useState<string>();
  const { running, attempt } = useSingleAttempt<'create'>();
  const release = useLeaveGuard(Boolean(title.trim() || description.trim()));
  const canCreate = title.trim() !== '' && cityKey !== '';

  const onCreate = () =>
    attempt('create', async () => {
      setError(undefined);
      const list = await createCuratedList({
        curatorEntityId: curator.entityId,
        title,
        description,
        cityKey,
      });
      if (!list.ok) return setError(list.error.userMessage);
      release();
      return router.replace({ pathname: '/curated-list/[id]/edit', params: { id: list.data } });
    });

  return (
    <Screen
      eyebrow={curator.label}
      title={t('curatedLists.create.title')}
      subtitle={t('curatedLists.create.intro')}
      onBack={() => goBackOrHome(router)}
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
      <TextField
        label={t('curatedLists.create.name')}
        value={title}
        onChangeText={setTitle}
        maxLength={120}
        placeholder={t('curatedLists.create.namePlaceholder')}
        testID="curated-list-title"
      />
      <TextField
        label={t('curatedLists.create.description')}
        hint={t('curatedLists.create.descriptionHint')}
        value={description}
        onChangeText={setDescription}
        multiline
        maxLength={2000}
      />
      <ChoiceField
        label={t('curatedLists.create.city')}
        icon="location-outline"
        choices={LIST_CITY_CHOICES}
        value={cityKey}
        onChange={setCityKey}
        placeholder={t('curatedLists.create.cityPlaceholder')}
        testID="curated-list-city"
      />
      <Text variant="supporting" color="v3TextSecondary">
        {t('curatedLists.create.draftNote')}
      </Text>
    </Screen>
  );
}

const styles = StyleSheet.create({ footer: { gap: 8 } });
