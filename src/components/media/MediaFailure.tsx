import { StyleSheet, View } from 'react-native';

import { SecondaryButton } from '@design/buttons/SecondaryButton';
import { Icon, type IconName } from '@design/media/Icon';
import { LiveRegion } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

interface MediaFailureProps {
  title: string;
  body?: string;
  icon?: IconName;
  onRetry?: () => void;
}

/** Taps beside the retry button reach the viewer behind this panel. So the member can still go to the next item. */
export function MediaFailure({ title, body, icon = 'cloud-offline-outline', onRetry }: MediaFailureProps) {
  const { t } = useAppTranslation();
  return (
    <View style={styles.panel} testID="media-failure">
      <LiveRegion says={[title, body]} role="alert" style={styles.message}>
        <Icon name={icon} size={32} color="v3TextSecondary" />
        <Text variant="cardTitle" style={styles.centred}>
          {title}
        </Text>
        {body && (
          <Text variant="supporting" color="v3TextSecondary" style={styles.centred}>
            {body}
          </Text>
        )}
      </LiveRegion>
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
