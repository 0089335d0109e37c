import { Notice } from '@design/states/Notice';
import { AUTH_ALREADY_HAVE_ACCOUNT_COPY, AUTH_NO_ACCOUNT_FOUND_COPY } from '@i18n/copy/auth';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EmailFeedback, EmailMode } from '@/hooks/auth/useEmailSignIn';

const SENT_TEXTS = {
  signin: 'auth.magicLinkEmailSent',
  signup: 'auth.signupEmailSent',
  reset: 'auth.resetEmailSent',
} as const;

interface EmailFeedbackNoticeProps {
  feedback: EmailFeedback;
  mode: EmailMode;
  countdown: number;
  onSwitchMode: (mode: EmailMode) => void;
}

export function EmailFeedbackNotice({ feedback, mode, countdown, onSwitchMode }: EmailFeedbackNoticeProps) {
  const { t } = useAppTranslation();

  switch (feedback.kind) {
    case 'error':
      return <Notice tone="error" message={feedback.message} />;
    case 'sent':
      return <Notice tone="success" title={t('auth.checkInbox')} message={t(SENT_TEXTS[mode])} />;
    case 'cooldown':
      return (
        countdown > 0 && <Notice tone="warning" message={t('auth.emailCooldown', { count: countdown })} />
      );
    case 'already_registered':
      return (
        <Notice
          tone="info"
          title={AUTH_ALREADY_HAVE_ACCOUNT_COPY.title}
          message={AUTH_ALREADY_HAVE_ACCOUNT_COPY.message}
          actionLabel={AUTH_ALREADY_HAVE_ACCOUNT_COPY.signInLinkLabel}
          onAction={() => onSwitchMode('signin')}
        />
      );
    case 'account_not_found':
      return (
        <Notice
          tone="info"
          title={AUTH_NO_ACCOUNT_FOUND_COPY.title}
          message={AUTH_NO_ACCOUNT_FOUND_COPY.message}
          actionLabel={AUTH_NO_ACCOUNT_FOUND_COPY.createAccountLinkLabel}
          onAction={() => onSwitchMode('signup')}
        />
      );
  }
}
