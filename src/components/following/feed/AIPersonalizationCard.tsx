import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

interface AIPersonalizationCardProps {
  suggestion: string;
  reason: string;
  onPress: () => void;
  onDismiss: () => void;
}

export function AIPersonalizationCard({
  suggestion,
  reason,
  onPress,
  onDismiss,
}: AIPersonalizationCardProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);

  return (
    <View style={styles.card}>
      <Touchable
        accessibilityLabel={t('common.labelled', { label: t('following.forYou'), value: suggestion })}
        onPress={onPress}
        style={styles.content}
        testID="following-for-you-cta"
      >
        <View style={styles.title}>
          <Icon name="sparkles" size={14} color="v3Accent" />
          <Text variant="label">{t('following.forYou')}</Text>
        </View>
        <Text variant="cardTitle" color="v3Accent" numberOfLines={2}>
          {suggestion}
        </Text>
        <Text variant="supporting" color="v3TextSecondary">
          {reason}
        </Text>
      </Touchable>
      <IconButton
        icon="close"
        variant="plain"
        color="v3TextMuted"
        size={40}
        accessibilityLabel={t('common.close')}
        onPress={onDismiss}
      />
    </View>
  );
}

const sheet = StyleSheet.create({
  card: {
    flexDirection: 'row',
    borderRadius: 18,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  content: { flex: 1, gap: 4, padding: 14, paddingRight: 0 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
