import type * as Contacts from '@/platform/contacts/contacts';

import { deviceContacts } from '../../deviceContacts';

export const readContactsPermission: typeof Contacts.readContactsPermission = async () =>
  deviceContacts.permission;

export const askForContactsPermission: typeof Contacts.askForContactsPermission = async () => {
  deviceContacts.permission = deviceContacts.answer;
  return deviceContacts.permission;
};

export const readContactEmails: typeof Contacts.readContactEmails = async () => deviceContacts.emails;
