import { useRouter } from 'expo-router';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { ChoiceField } from '@design/forms/ChoiceField';
import { TextField } from '@design/forms/TextField';
import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isSecureAddress } from '@/core/text/url';
import { toggled } from '@/core/values/lists';
import { listCityChoices } from '@/domain/curated/listCities';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useCreatePublishAttemptId } from '@/hooks/forms/useCreatePublishAttemptId';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useInSight } from '@/hooks/shell/useInSight';
import {
  CURATION_TOPICS,
  type CurationTopic,
  createMyCuratorOrganization,
  findCuratorOrganizationByName,
} from '@/services/curated/curatorProfile';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

export function CreateCuratorProfileScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isInSight = useInSight();
  const { backendCityKey } = useDiscoveryCityAnchor();
  const cities = useMemo(() => listCityChoices(t), [t]);
  const [name, setName] = useState('');
  const [cityKey, setCityKey] = useState(backendCityKey ?? '');
  const [topics, setTopics] = useState<CurationTopic[]>([]);
  const [websiteUrl, setWebsiteUrl] = useState('');
  const [isTouched, setTouched] = useState(false);
  const [error, setError] = useState<string>();
  const { running, attempt } = useSingleAttempt<'create'>();
  const attemptId = useCreatePublishAttemptId();
  const release = useLeaveGuard(Boolean(name.trim() || websiteUrl.trim() || topics.length));

  const city = getSupportedCity(cityKey);
  const faults = {
    name: name.trim() ? undefined : t('curatedLists.createCuratorNameRequired'),
    city: city ? undefined : t('curatedLists.createCuratorCityRequired'),
    topics: topics.length > 0 ? undefined : t('curatedLists.createCuratorTopicsRequired'),
    website:
      !websiteUrl.trim() || isSecureAddress(websiteUrl) ? undefined : t('professional.refusals.address'),
  };

  const onCreate = () =>
    attempt('create', async () => {
      setTouched(true);
      const fault = faults.name ?? faults.city ?? faults.topics ?? faults.website;
      setError(fault);
      if (fault || !city) return undefined;

      const id = attemptId.peekOrCreate();
      const taken = await findCuratorOrganizationByName(name);
      if (!taken.ok) return setError(taken.error.userMessage);
      if (taken.data && taken.data.id !== id)
        return setError(t('curatedLists.createCuratorDuplicate', { name: taken.data.name }));
      const created = await createMyCuratorOrganization({
        id,
        name,
        cityName: city.city,
        topics,
        websiteUrl,
      });
      if (!created.ok) return setError(created.error.userMessage);
      release();
      if (!isInSight()) return undefined;
      return router.replace({
        pathname: '/entity/[type]/[key]',
        params: { type: 'organization', key: created.data },
      });
    });

  return (
    <Screen
      eyebrow={t('curatedLists.curator.eyebrow')}
      title={t('curatedLists.createCuratorTitle')}
      subtitle={t('curatedLists.curator.intro')}
      onBack={() => goBackOrHome(router)}
      closed={running !== null}
      footer={
        <View style={styles.footer}>
          <InlineError message={error} />
          <OvActionButton
            label={t('curatedLists.curator.submit')}
            busy={running !== null}
            onPress={() => void onCreate()}
            testID="curator-create"
          />
        </View>
      }
      testID="curator-create-screen"
    >
      <Card>
        {(['share', 'follow', 'review'] as const).map((benefit) => (
          <Text key={benefit} variant="supporting" color="v3TextSecondary">
            {t(`curatedLists.curator.benefits.${benefit}`)}
          </Text>
        ))}
      </Card>
      <TextField
        label={t('curatedLists.curator.name')}
        value={name}
        onChangeText={setName}
        maxLength={120}
        error={isTouched ? faults.name : undefined}
        testID="curator-name"
      />
      <ChoiceField
        label={t('curatedLists.create.city')}
        icon="location-outline"
        choices={cities}
        value={cityKey}
        onChange={setCityKey}
        placeholder={t('curatedLists.create.cityPlaceholder')}
        error={isTouched ? faults.city : undefined}
      />
      <ChipGroup
        title={t('curatedLists.curator.topics')}
        choices={CURATION_TOPICS.map((topic) => ({
          value: topic,
          label: t(`curatedLists.curator.topic.${topic}`),
        }))}
        values={topics}
        onToggle={(topic) => setTopics((chosen) => toggled(chosen, topic))}
      />
      <TextField
        label={t('curatedLists.curator.website')}
        value={websiteUrl}
        onChangeText={setWebsiteUrl}
        placeholder="https://"
        inputMode="url"
        autoCapitalize="none"
        autoCorrect={false}
        maxLength={500}
        error={isTouched ? faults.website : undefined}
      />
      <Text variant="supporting" color="v3TextMuted">
        {t('curatedLists.curator.claimHint')}
      </Text>
    </Screen>
  );
}

const styles = StyleSheet.create({ footer: { gap: 8 } });
