import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  describePulseFollowingUpdate,
  type PulseFollowingUpdate,
} from '@/domain/pulse/screen/followingUpdates';

import { PULSE_ROW_PANEL } from '../parts/panelStyle';

interface PulseFollowingFeedProps {
  updates: readonly PulseFollowingUpdate[];
  onPressUpdate: (update: PulseFollowingUpdate) => void;
}

export function PulseFollowingFeed({ updates, onPressUpdate }: PulseFollowingFeedProps) {
  const styles = useEditionStyles(sheet);
  if (updates.length === 0) return null;

  return (
    <View style={styles.rows} testID="pulse-following-feed">
      {updates.map((update) => (
        <UpdateRow key={update.id} update={update} onPress={() => onPressUpdate(update)} />
      ))}
    </View>
  );
}

function UpdateRow({ update, onPress }: { update: PulseFollowingUpdate; onPress: () => void }) {
  const { t, language } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { sentence, detail, scoreLine } = describePulseFollowingUpdate(update, t, language);
  const watchLabel = update.showWatch ? t('pulse.followingFeed.watch') : '';

  return (
    <Touchable
      accessibilityLabel={[sentence, detail, watchLabel].filter(Boolean).join('. ')}
      onPress={onPress}
      style={styles.row}
      testID={`pulse-following-update-${update.id}`}
    >
      <View style={styles.texts}>
        <Text variant="supporting" color="v3TextSecondary" numberOfLines={2}>
          {sentence}
        </Text>
        {detail ? (
          <Text variant="cardTitle" numberOfLines={2}>
            {detail}
          </Text>
        ) : null}
        {scoreLine ? (
          <Text variant="metadata" color="v3TextMuted" numberOfLines={1}>
            {scoreLine}
          </Text>
        ) : null}
      </View>
      {watchLabel ? (
        <Text variant="label" color="v3Accent">
          {watchLabel}
        </Text>
      ) : null}
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  rows: { gap: 8 },
  row: PULSE_ROW_PANEL,
  texts: { flex: 1, gap: 2 },
});
