import { OvActionButton } from '@design/buttons/OvActionButton';
import { ScreenFooter } from '@design/layout/ScreenFooter';

import type { CommentTarget } from '@/domain/comments/comment';
import { useSignInToComment } from '@/hooks/comments/useSignInToComment';

export function SignInBar({ label, target }: { label: string; target: CommentTarget }) {
  const signIn = useSignInToComment(target);
  return (
    <ScreenFooter bottomPadding={16}>
      <OvActionButton label={label} onPress={signIn} />
    </ScreenFooter>
  );
}
