import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { SignInToMessage } from '../SignInToMessage';
import { MyEventRoomsList } from './MyEventRoomsList';

/** The chats of the events that the member goes to. */
export function EventChatPickerScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const memberId = useConfirmedMemberId();

  return (
    <Screen
      title={t('inbox.eventRooms.pickerTitle')}
      subtitle={t('inbox.eventRooms.pickerSubtitle')}
      onBack={() => goBackOrHome(router)}
      testID="event-chat-picker"
    >
      {memberId ? <MyEventRoomsList /> : <SignInToMessage />}
    </Screen>
  );
}
