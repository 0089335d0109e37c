import {
  Contact,
  ContactField,
  type ContactsPermissionResponse,
  getPermissionsAsync,
  requestPermissionsAsync,
} from 'expo-contacts';

import type { ContactsPermissionStatus } from './contactsTypes';

function toStatus({
  granted,
  status,
  accessPrivileges,
}: ContactsPermissionResponse): ContactsPermissionStatus {
  if (granted) return accessPrivileges === 'limited' ? 'limited' : 'granted';
  return String(status) === 'undetermined' ? 'undetermined' : 'denied';
}

export function readContactsPermission(): Promise<ContactsPermissionStatus> {
  return getPermissionsAsync().then(toStatus, () => 'unavailable');
}

export function askForContactsPermission(): Promise<ContactsPermissionStatus> {
  return requestPermissionsAsync().then(toStatus, () => 'unavailable');
}

export async function readContactEmails(): Promise<string[]> {
  const contacts = await Contact.getAllDetails([ContactField.EMAILS]);
  return contacts.flatMap(({ emails }) => emails.flatMap(({ address }) => address ?? []));
}
