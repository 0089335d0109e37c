import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { Screen } from '@design/layout/Screen';
import { Badge } from '@design/surfaces/Badge';
import { Card } from '@design/surfaces/Card';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { uniqueBy } from '@/core/values/lists';
import { localizeInterestLabel } from '@/domain/onboarding/interestCatalog';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useProfile } from '@/hooks/profile/useProfile';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { goBackOrHome, goHome } from '@/services/shell/navigation/leaveScreen';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { OwnProfilePending } from '../OwnProfilePending';

const KINDS = ['interests', 'tribes'] as const;

export function ProfileSelectionsScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { profile } = useProfile();
  const asked = useRouteParam('kind') === 'tribes' ? 'tribes' : 'interests';
  const [kind, setKind] = useState<(typeof KINDS)[number]>(asked);

  const labels = {
    interests: (profile?.interestClusters ?? []).map(({ id, icon, label }) => ({
      id,
      label: `${icon} ${localizeInterestLabel({ id: id.replace(/^int-/, ''), label }, t)}`,
    })),
    tribes: (profile?.tribes ?? []).map(({ id, name }) => ({ id, label: translateKnownCopy(name, t) })),
  };
  const chosen = uniqueBy(labels[kind], ({ id }) => id);

  return (
    <Screen
      title={t('profile.publicSetup.fanPassport')}
      onBack={() => goBackOrHome(router)}
      testID="profile-selections"
    >
      <Text variant="body" color="v3TextSecondary">
        {t('profile.selections.about')}
      </Text>
      <ChoiceRail
        look="segments"
        label={t('profile.publicSetup.fanPassport')}
        choices={KINDS.map((value) => ({ value, label: t(`profile.publicSetup.${value}`) }))}
        value={kind}
        onChange={setKind}
      />
      {profile ? (
        <Card>
          <Text variant="supporting" color="v3TextSecondary">
            {t(`profile.selections.${kind}Subtitle`)}
          </Text>
          {chosen.length > 0 ? (
            <>
              <OvEyebrow>{t('profile.selections.selectedCount', { count: chosen.length })}</OvEyebrow>
              <View style={styles.chips}>
                {chosen.map(({ id, label }) => (
                  <Badge key={id} tone="neutral" label={label} />
                ))}
              </View>
            </>
          ) : (
            <Text variant="body">
              {t(`profile.selections.${kind === 'tribes' ? 'noTribes' : 'noInterests'}`)}
            </Text>
          )}
          <OvActionButton
            tone="secondary"
            label={t('profile.selections.manageInFanPassport')}
            onPress={() => router.push(PROFILE_ROUTES.editScene)}
          />
        </Card>
      ) : (
        <OwnProfilePending />
      )}
      {kind === 'interests' && (
        <Card>
          <Text role="heading" variant="cardTitle">
            {t('profile.selections.useTitle')}
          </Text>
          <Text variant="body" color="v3TextSecondary">
            {t('profile.selections.useBody')}
          </Text>
          <OvActionButton
            label={t('profile.selections.useCta')}
            onPress={() => {
              useHomeNavigationStore.getState().requestHomeView('events');
              goHome(router);
            }}
          />
        </Card>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } });
