import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { NotificationSectionTitle } from '@/domain/notifications/inboxSections';

interface TimeSectionHeaderProps {
  title: NotificationSectionTitle;
  showMarkAll?: boolean;
  onMarkAll: () => void;
}

export function TimeSectionHeader({ title, showMarkAll = false, onMarkAll }: TimeSectionHeaderProps) {
  const { t } = useAppTranslation();
  return (
    <View style={styles.row}>
      <Text role="heading" variant="eyebrow" color="v3TextSecondary">
        {t(`notifications.sections.${title}`)}
      </Text>
      {showMarkAll && (
        <Touchable
          accessibilityLabel={t('notifications.markAllReadA11y')}
          hitSlop={10}
          onPress={onMarkAll}
          testID="notifications-mark-all"
        >
          <Text variant="label" color="v3Accent">
            {t('notifications.markAllRead')}
          </Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 40,
    paddingTop: 8,
  },
});
