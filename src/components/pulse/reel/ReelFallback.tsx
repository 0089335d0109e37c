import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { YOUTUBE_VIDEO_SIGNAL_COPY } from '@i18n/copy/video';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { openExternalUrlOrAlert } from '@/services/share/externalLinks';

/** Stands in for a video that does not play here. Pressing anywhere opens it on YouTube. */
export function ReelFallback({ watchUrl }: { watchUrl: string }) {
  const { t } = useAppTranslation();
  const { openOnYoutube, embedBlockedBody } = YOUTUBE_VIDEO_SIGNAL_COPY;

  if (!watchUrl)
    return (
      <View role="alert" style={styles.frame}>
        <Text variant="cardTitle">{t('states.couldNotLoad')}</Text>
      </View>
    );

  return (
    <Touchable
      role="link"
      accessibilityLabel={openOnYoutube}
      onPress={() => void openExternalUrlOrAlert(watchUrl)}
      style={styles.frame}
      testID="reel-fallback"
    >
      <Icon name="logo-youtube" size={40} color="v3PhotoText" />
      <Text variant="supporting" color="v3TextSecondary" style={styles.body}>
        {embedBlockedBody}
      </Text>
      <View style={styles.button}>
        <Text variant="button" color="v3PhotoOnAccent">
          {openOnYoutube}
        </Text>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 14, padding: 32 },
  body: { maxWidth: 280, textAlign: 'center' },
  button: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderRadius: Spacing.pillRadius,
    backgroundColor: Colors.v3PhotoAccent,
  },
});
