import {
  isUsernameUnchanged,
  usernameValidationMessage,
  validateUsernameFormat,
} from '@/domain/profile/usernames';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useDebouncedValue } from '@/hooks/search/useDebouncedValue';
import { checkUsernameAvailability, type UsernameCheck } from '@/services/profile/usernameAvailability';

type UsernameAvailability = {
  status: UsernameCheck['status'] | 'idle' | 'checking';
  message?: string;
};

export function useUsernameAvailability(username: string, currentUsername: string): UsernameAvailability {
  const userId = useSessionOwnerId();
  const settled = useDebouncedValue(username);
  const format = validateUsernameFormat(username, userId);
  const isUnchanged = isUsernameUnchanged(username, currentUsername);
  const isAsked = format.ok && !isUnchanged;
  const { data, isLoading } = useScopedRead(
    isAsked && settled === username ? `username:${settled}` : null,
    () => checkUsernameAvailability({ username: settled, excludeUserId: userId, currentUsername }),
  );

  if (!format.normalized) return { status: 'idle' };
  if (isUnchanged) return { status: 'unchanged' };
  if (!format.ok)
    return {
      status: format.reason === 'reserved' ? 'reserved' : 'invalid',
      message: usernameValidationMessage(format.reason),
    };
  return data ?? { status: isLoading || settled !== username ? 'checking' : 'idle' };
}
