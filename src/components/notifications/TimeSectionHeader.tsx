import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { MOBILE_MIN_TOUCH_TARGET } from '@design/tokens/spacing';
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
          style={styles.action}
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
  },
  action: { minHeight: MOBILE_MIN_TOUCH_TARGET, justifyContent: 'center' },
});
