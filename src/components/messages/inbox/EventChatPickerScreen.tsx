import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { SignInToMessage } from '../SignInToMessage';
import { MyEventRoomsList } from './MyEventRoomsList';

export function EventChatPickerScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const memberId = useConfirmedMemberId();

  return (
    <Screen
      title={t('inbox.eventRooms.pickerTitle')}
      onBack={() => goBackOrHome(router)}
      testID="event-chat-picker"
    >
      <Text variant="supporting" color="v3TextSecondary">
        {t('inbox.eventRooms.pickerSubtitle')}
      </Text>
      {memberId ? <MyEventRoomsList /> : <SignInToMessage />}
    </Screen>
  );
}
