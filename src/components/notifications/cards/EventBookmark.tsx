import { StyleSheet } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useEventSave } from '@/hooks/events/useEventSave';
import { showToast } from '@/stores/shell/useAppToastStore';

export function EventBookmark({ eventId, testID }: { eventId: string; testID: string }) {
  const { t } = useAppTranslation();
  const { isSaved, toggleSave } = useEventSave(eventId);

  async function toggle() {
    const result = await toggleSave();
    if (!result.ok) showToast(t('eventDetail.toast.saveFailed'));
  }

  return (
    <Touchable
      accessibilityLabel={t(isSaved ? 'notifications.removeSavedEventA11y' : 'notifications.saveEventA11y')}
      selected={isSaved}
      hitSlop={8}
      onPress={() => void toggle()}
      style={styles.button}
      testID={testID}
    >
      <Icon
        name={isSaved ? 'bookmark' : 'bookmark-outline'}
        size={16}
        color={isSaved ? 'v3Accent' : 'v3TextMuted'}
      />
      <Text variant="metadata" color={isSaved ? 'v3Accent' : 'v3TextMuted'}>
        {t(isSaved ? 'notifications.bookmark.savedLabel' : 'notifications.bookmark.saveLabel')}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 32 },
});
