import { StyleSheet, View } from 'react-native';

import { SecondaryButton } from '@design/buttons/SecondaryButton';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

/** Lets taps through, so that the viewer can still move on. */
export function SlideFailure({ isProcessing, onRetry }: { isProcessing?: boolean; onRetry?: () => void }) {
  const { t } = useAppTranslation();
  return (
    <View style={styles.panel} testID="story-slide-failed">
      <View role="alert" style={styles.message}>
        <Icon
          name={isProcessing ? 'hourglass-outline' : 'cloud-offline-outline'}
          size={32}
          color="v3TextSecondary"
        />
        <Text variant="cardTitle">
          {t(isProcessing ? 'create.creatorState.media.processing.title' : 'states.couldNotLoad')}
        </Text>
        {isProcessing && (
          <Text variant="supporting" color="v3TextSecondary" style={styles.centred}>
            {t('create.creatorState.media.processing.subtitle')}
          </Text>
        )}
      </View>
      {onRetry && <SecondaryButton label={t('common.retry')} onPress={onRetry} />}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 32,
    pointerEvents: 'box-none',
  },
  message: { alignItems: 'center', gap: 8, pointerEvents: 'none' },
  centred: { textAlign: 'center' },
});
