import { StyleSheet, View } from 'react-native';

import { SecondaryButton } from '@design/buttons/SecondaryButton';
import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { YOUTUBE_VIDEO_SIGNAL_COPY } from '@i18n/copy/video';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MediaFailure } from '@/components/media/MediaFailure';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';

interface ReelFallbackProps {
  watchUrl: string;
  onRetry?: () => void;
}

export function ReelFallback({ watchUrl, onRetry }: ReelFallbackProps) {
  const { t } = useAppTranslation();
  const { openOnYoutube, embedBlockedBody } = YOUTUBE_VIDEO_SIGNAL_COPY;

  if (!watchUrl) return <MediaFailure title={t('states.couldNotLoad')} onRetry={onRetry} />;

  return (
    <View style={styles.frame}>
      <Touchable
        role="link"
        accessibilityLabel={openOnYoutube}
        onPress={() => void openExternalUrlOrAlert(watchUrl)}
        style={[styles.link, !onRetry && styles.anywhere]}
        testID="reel-fallback"
      >
        <Icon name="logo-youtube" size={40} color="v3PhotoText" />
        <Text variant="supporting" color="v3TextSecondary" style={styles.body}>
          {onRetry ? t('states.couldNotLoad') : embedBlockedBody}
        </Text>
        <View style={styles.button}>
          <Text variant="button" color="v3PhotoOnAccent">
            {openOnYoutube}
          </Text>
        </View>
      </Touchable>
      {onRetry && <SecondaryButton label={t('common.retry')} onPress={onRetry} style={styles.retry} />}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, justifyContent: 'center' },
  link: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 14,
    paddingVertical: 14,
    paddingHorizontal: 32,
  },
  anywhere: { flex: 1 },
  retry: { alignSelf: 'center' },
  body: { maxWidth: 280, textAlign: 'center' },
  button: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderRadius: Spacing.pillRadius,
    backgroundColor: Colors.v3PhotoAccent,
  },
});
