import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { SecondaryButton } from '@design/buttons/SecondaryButton';
import { Card } from '@design/surfaces/Card';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { lazyScreen } from '@/components/shell/lazyScreen';
import { CLOCK_TIME, formatAppDateTime } from '@/core/format/dateText';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import {
  getSceneStatusDurationPresets,
  type SceneStatus,
  type SceneStatusDraft,
} from '@/domain/scene-status/sceneStatus';
import { describeVibe } from '@/domain/scene-status/vibes';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { type PagePart, useQuietArrival } from '@/hooks/reads/useQuietArrival';
import { useMySceneStatus } from '@/hooks/scene-status/useMySceneStatus';

import type { DurationPresets } from './SceneStatusComposerSheet';

const SceneStatusComposerSheet = lazyScreen((screens) => screens.SceneStatusComposerSheet, null);

interface SceneStatusHomeEntryProps {
  cityKey: string;
  cityName: string;
  /** The entry's place on the page. `useQuietArrival` uses it to decide when the entry may grow. */
  part: PagePart;
}

type Composer = { isOpen: boolean; presets: DurationPresets; edited: SceneStatus | null };

export function SceneStatusHomeEntry({ cityKey, cityName, part }: SceneStatusHomeEntryProps) {
  const { t } = useAppTranslation();
  const { requireAuthAction } = useRequireAuthAction();
  const { status, isLoading, post, clear } = useMySceneStatus();
  const mayGrow = useQuietArrival(isLoading, part);
  const [isPosting, setIsPosting] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const [composer, setComposer] = useState<Composer | null>(null);

  function open() {
    setError(null);
    setComposer({ isOpen: true, presets: getSceneStatusDurationPresets(), edited: status });
  }
  const close = () => setComposer((last) => last && { ...last, isOpen: false });

  async function submit(draft: SceneStatusDraft) {
    setIsPosting(true);
    setError(null);
    const result = await post(draft);
    setIsPosting(false);
    if (result.ok) return close();
    if (result.error.code !== 'AUTH_REQUIRED') return setError(result.error.userMessage);
    close();
    return void requireAuthAction(open, { actionType: 'comment' });
  }

  const question = t(isLoading ? 'sceneStatus.checking' : 'sceneStatus.homeCta');
  return (
    <>
      {status && (mayGrow || composer) ? (
        <ActiveStatus status={status} onEdit={open} onClear={() => void clear()} />
      ) : (
        <ListGroup>
          <ListRow
            icon="sparkles-outline"
            title={status ? t(`sceneStatus.intents.${status.intent}`) : question}
            onPress={open}
            testID="scene-status-home-entry"
          />
        </ListGroup>
      )}
      {composer && (
        <SceneStatusComposerSheet
          key={composer.edited?.startsAt ?? ''}
          visible={composer.isOpen}
          presets={composer.presets}
          cityKey={cityKey}
          cityName={cityName}
          existingStatus={composer.edited}
          isSubmitting={isPosting}
          error={error}
          onCancel={close}
          onSubmit={(draft) => void submit(draft)}
        />
      )}
    </>
  );
}

interface ActiveStatusProps {
  status: SceneStatus;
  onEdit: () => void;
  onClear: () => void;
}

function ActiveStatus({ status, onEdit, onClear }: ActiveStatusProps) {
  const { t, language } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const summary = joinLine(
    localizeStoredCityName(status.cityName, status.cityKey, t),
    status.genreTags.map((tag) => describeVibe(tag, t)).join(', '),
    `${t('sceneStatus.until')} ${formatAppDateTime(status.expiresAt, CLOCK_TIME, language)}`,
  );

  return (
    <Card style={styles.active} testID="scene-status-home-active">
      <Text variant="cardTitle" maxFontSizeMultiplier={1.4}>
        {t(`sceneStatus.intents.${status.intent}`)}
      </Text>
      <Text variant="supporting" color="v3TextSecondary">
        {summary}
      </Text>
      <View style={styles.buttons}>
        <SecondaryButton label={t('common.edit')} onPress={onEdit} testID="scene-status-edit" />
        <SecondaryButton label={t('common.clear')} onPress={onClear} testID="scene-status-clear" />
      </View>
    </Card>
  );
}

const sheet = StyleSheet.create({
  active: { borderColor: Colors.neonLime },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 4 },
});
