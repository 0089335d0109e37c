import english from '../locales/en/copy.json';
import { localizedCopy } from '../localizedCopy';

export const AUTH_ALREADY_HAVE_ACCOUNT_COPY = localizedCopy(
  'copy.AUTH_ALREADY_HAVE_ACCOUNT_COPY',
  english.AUTH_ALREADY_HAVE_ACCOUNT_COPY,
);
export const AUTH_NO_ACCOUNT_FOUND_COPY = localizedCopy(
  'copy.AUTH_NO_ACCOUNT_FOUND_COPY',
  english.AUTH_NO_ACCOUNT_FOUND_COPY,
);
export const AUTH_CHANGE_EMAIL_COPY = localizedCopy(
  'copy.AUTH_CHANGE_EMAIL_COPY',
  english.AUTH_CHANGE_EMAIL_COPY,
);
export const AUTH_CHANGE_PASSWORD_COPY = localizedCopy(
  'copy.AUTH_CHANGE_PASSWORD_COPY',
  english.AUTH_CHANGE_PASSWORD_COPY,
);
export const AUTH_REAUTHENTICATION_COPY = localizedCopy(
  'copy.AUTH_REAUTHENTICATION_COPY',
  english.AUTH_REAUTHENTICATION_COPY,
);
