/** These messages are translation keys. `localizeAuthServiceMessage` translates them. */

export const AUTH_NETWORK_ERROR_USER_MESSAGE = 'outcomes.authNetwork';
export const AUTH_TEMPORARY_MAGIC_LINK_USER_MESSAGE = 'auth.temporaryServiceFailureMagicLink';
export const AUTH_TEMPORARY_PASSWORD_USER_MESSAGE = 'auth.temporaryServiceFailurePassword';
export const AUTH_TEMPORARY_GENERIC_USER_MESSAGE = 'auth.temporaryServiceFailureGeneric';

export const PASSWORD_SIGN_IN_INVALID_CREDENTIALS_MESSAGE = 'outcomes.authInvalidPassword';
export const PASSWORD_SIGN_IN_INVALID_EMAIL_MESSAGE = 'outcomes.authInvalidEmail';
export const PASSWORD_SIGN_IN_EMAIL_NOT_CONFIRMED_MESSAGE = 'outcomes.authEmailNotConfirmed';

export const BETA_INVITE_ONLY_MESSAGE = 'outcomes.authInviteOnly';
export const BETA_ACCESS_CHECK_FAILED_MESSAGE = 'outcomes.authBetaCheckFailed';

export const ACCOUNT_SWITCH_FAILED_MESSAGE = 'outcomes.authSwitchFailed';
export const AUTH_CALLBACK_NO_ACCOUNT_MESSAGE = 'outcomes.authNoAccount';
export const AUTH_CALLBACK_TIMED_OUT_MESSAGE = 'auth.callbackTimedOut';
export const AUTH_PROFILE_BOOTSTRAP_FAILED_MESSAGE = 'outcomes.authProfileNotSetUp';
