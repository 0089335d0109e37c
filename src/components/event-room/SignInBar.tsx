import { OvActionButton } from '@design/buttons/OvActionButton';
import { ScreenFooter } from '@design/layout/ScreenFooter';

import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';

/** Stands where a member would write. */
export function SignInBar({ label, eventId }: { label: string; eventId: string }) {
  const { requireAuthAction } = useRequireAuthAction();
  return (
    <ScreenFooter bottomPadding={16}>
      <OvActionButton
        label={label}
        onPress={() => void requireAuthAction(() => undefined, { actionType: 'comment', targetId: eventId })}
      />
    </ScreenFooter>
  );
}
