/** The fixed texts with which the auth services fail. `messageCopy.ts` translates them. */

export const AUTH_NETWORK_ERROR_USER_MESSAGE =
  "We couldn't reach Oravine. Check your connection and try again.";
export const AUTH_TEMPORARY_MAGIC_LINK_USER_MESSAGE =
  "We couldn't send the sign-in link right now. Try again in a moment.";
export const AUTH_TEMPORARY_PASSWORD_USER_MESSAGE =
  "We couldn't sign you in right now. Try again in a moment.";
export const AUTH_TEMPORARY_GENERIC_USER_MESSAGE =
  "We couldn't complete that right now. Try again in a moment.";

export const PASSWORD_SIGN_IN_INVALID_CREDENTIALS_MESSAGE = 'Invalid password.';
export const PASSWORD_SIGN_IN_INVALID_EMAIL_MESSAGE = 'Invalid email.';
export const PASSWORD_SIGN_IN_EMAIL_NOT_CONFIRMED_MESSAGE =
  'Confirm your email from the inbox link, then try again.';

export const BETA_INVITE_ONLY_MESSAGE =
  'Oravine beta is invite-only. Use the email invited through TestFlight or contact the Oravine team.';
export const BETA_ACCESS_CHECK_FAILED_MESSAGE =
  'Could not verify beta access right now. Try again in a moment.';

export const ACCOUNT_SWITCH_FAILED_MESSAGE =
  'We could not switch accounts safely. Please try signing in again.';
export const AUTH_CALLBACK_NO_ACCOUNT_MESSAGE = 'No account found for this email. Create an account instead.';
export const AUTH_CALLBACK_TIMED_OUT_MESSAGE = 'Signing in is taking longer than expected. Please try again.';
export const AUTH_PROFILE_BOOTSTRAP_FAILED_MESSAGE =
  'We signed you in, but could not finish setting up your profile. Try again.';
