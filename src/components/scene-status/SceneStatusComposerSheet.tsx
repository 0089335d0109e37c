import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChipGroup } from '@design/choices/ChipGroup';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { InlineError } from '@design/states/InlineError';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { toggled } from '@/core/values/lists';
import {
  clampSceneStatusGenreTags,
  getSceneStatusDurationPresets,
  SCENE_STATUS_AUDIENCES,
  SCENE_STATUS_INTENTS,
  SCENE_STATUS_MAX_GENRE_TAGS,
  type SceneStatus,
  type SceneStatusAudience,
  type SceneStatusDraft,
  type SceneStatusIntent,
} from '@/domain/scene-status/sceneStatus';
import { describeVibe, SCENE_STATUS_VIBES } from '@/domain/scene-status/vibes';

export type DurationPresets = ReturnType<typeof getSceneStatusDurationPresets>;

interface SceneStatusComposerSheetProps {
  visible: boolean;
  /** The durations to choose from, calculated when the sheet opened. */
  presets: DurationPresets;
  cityKey: string;
  cityName: string;
  existingStatus: SceneStatus | null;
  isSubmitting: boolean;
  error: string | null;
  onCancel: () => void;
  onSubmit: (draft: SceneStatusDraft) => void;
}

export function SceneStatusComposerSheet({
  visible,
  presets,
  cityKey,
  cityName,
  existingStatus,
  isSubmitting,
  error,
  onCancel,
  onSubmit,
}: SceneStatusComposerSheetProps) {
  const { t } = useAppTranslation();
  const [intent, setIntent] = useState<SceneStatusIntent>(existingStatus?.intent ?? 'looking_for_plans');
  const [genreTags, setGenreTags] = useState(existingStatus?.genreTags ?? []);
  const [durationName, setDurationName] = useState<DurationPresets[number]['name']>();
  const [audience, setAudience] = useState<SceneStatusAudience>(existingStatus?.audience ?? 'mutuals');
  const duration = presets.find(({ name }) => name === durationName) ?? presets[0];

  const toggleTag = (tag: string) => setGenreTags((tags) => clampSceneStatusGenreTags(toggled(tags, tag)));

  return (
    <BottomSheet
      visible={visible}
      title={t('sceneStatus.composerTitle')}
      onClose={onCancel}
      contentStyle={styles.content}
      footer={
        <>
          <InlineError message={error} testID="scene-status-composer-error" />
          <OvActionButton
            label={t(existingStatus ? 'sceneStatus.update' : 'sceneStatus.post')}
            busy={isSubmitting}
            onPress={() => {
              // Calculate the minutes again, because the sheet may have been open for a while. The status must still
              // end at the chosen hour.
              const current = getSceneStatusDurationPresets().find(({ name }) => name === duration?.name);
              const durationMinutes = (current ?? duration)?.minutes ?? 0;
              onSubmit({ intent, cityKey, cityName, genreTags, audience, durationMinutes });
            }}
            testID="scene-status-submit"
          />
        </>
      }
      testID="scene-status-composer"
    >
      <ChipGroup
        title={t('sceneStatus.whatAreYouOn')}
        choices={SCENE_STATUS_INTENTS.map((value) => ({
          value,
          label: t(`sceneStatus.intents.${value}`),
          testID: `scene-status-intent-${value}`,
        }))}
        value={intent}
        onChange={setIntent}
        testID="scene-status-intent-chips"
      />
      <ListRow
        icon="location-outline"
        title={cityName || t('sceneStatus.unknownCity')}
        subtitle={t('sceneStatus.where')}
        testID="scene-status-city"
      />
      <View style={styles.section}>
        <Text role="heading" variant="cardTitle">
          {t('sceneStatus.vibe')}
          <Text variant="supporting" color="v3TextMuted">
            {`  ${t('sceneStatus.vibeOptional', { count: SCENE_STATUS_MAX_GENRE_TAGS })}`}
          </Text>
        </Text>
        <ChipGroup
          label={t('sceneStatus.vibe')}
          choices={SCENE_STATUS_VIBES.map((tag) => ({
            value: tag,
            label: describeVibe(tag, t),
            testID: `scene-status-vibe-${tag}`,
          }))}
          values={genreTags}
          onToggle={toggleTag}
          testID="scene-status-vibe-chips"
        />
      </View>
      <ChipGroup
        title={t('sceneStatus.until')}
        choices={presets.map(({ name, minutes }) => ({
          value: name,
          label: t(`sceneStatus.durations.${name}`),
          testID: `scene-status-duration-${minutes}`,
        }))}
        value={duration?.name}
        onChange={setDurationName}
        testID="scene-status-duration-chips"
      />
      <ChipGroup
        title={t('sceneStatus.visibleTo')}
        choices={SCENE_STATUS_AUDIENCES.map((value) => ({
          value,
          label: t(`sceneStatus.audiences.${value}`),
          testID: `scene-status-audience-${value}`,
        }))}
        value={audience}
        onChange={setAudience}
        testID="scene-status-audience-chips"
      />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ content: { gap: 24 }, section: { gap: 12 } });
