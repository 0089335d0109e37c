/*
 * Shows an organizer's progress through the stages in ORGANIZER_MODE_STAGES, with a way to get a
 * profile when there is none yet. The model passed in decides both parts: hasProfile picks the
 * notice or the two buttons, and resolution.stage picks the current step. Nothing is stored here,
 * so a new model is enough to redraw the list. The buttons only push routes; the screens behind
 * them do the actual request.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Icon } from '@design/media/Icon';
import { Notice } from '@design/states/Notice';
import { Card } from '@design/surfaces/Card';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { ORGANIZER_MODE_STAGES, organizerStageIndex } from '@/domain/professional/organizerMode';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import type { OrganizerModeModel } from '@/hooks/professional/useOrganizerMode';

export function OrganizerSteps({ model: { resolution, hasProfile } }: { model: OrganizerModeModel }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  // Stages are compared by position, so the order of ORGANIZER_MODE_STAGES matters. With reached
  // at 1, stage 0 gets the checkmark, stage 1 the filled dot and aria-current, and stage 2 the
  // outline. Stages 0 and 1 share the accent colour because the colour test is index <= reached,
  // while the icon test separates the two.
  const reached = organizerStageIndex(resolution.stage);

  return (
    <>
      {hasProfile ? (
        <Notice message={t('settings.organizerMode.chooseProfile')} />
      ) : (
        <View style={styles.actions}>
          <OvActionButton
            label={t('settings.becomePromoter.title')}
            onPress={() => router.push(PROFILE_ROUTES.becomePromoter)}
          />
          <OvActionButton
            tone="secondary"
            label={t('professionalProfiles.addOrganization')}
            onPress={() => router.push(PROFILE_ROUTES.claimOrganization)}
          />
        </View>
      )}
      <SectionHeader title={t('settings.organizerMode.steps')} />
      <Card style={styles.steps}>
        {ORGANIZER_MODE_STAGES.map((stage, index) => (
          <View key={stage} style={styles.step} aria-current={index === reached ? 'step' : undefined}>
            <Icon
              name={index < reached ? 'checkmark-circle' : index === reached ? 'ellipse' : 'ellipse-outline'}
              size={20}
              color={index <= reached ? 'v3Accent' : 'v3TextMuted'}
            />
            <View style={styles.texts}>
              <Text variant="cardTitle" color={index <= reached ? 'v3Text' : 'v3TextSecondary'}>
                {t(`settings.organizerMode.stage.${stage}.title`)}
              </Text>
              <Text variant="supporting" color="v3TextSecondary">
                {t(`settings.organizerMode.stage.${stage}.detail`)}
              </Text>
            </View>
          </View>
        ))}
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  actions: { gap: 12 },
  steps: { gap: 16 },
  step: { flexDirection: 'row', gap: 12 },
  texts: { flex: 1, gap: 2 },
});
