import {
  Contact,
  ContactField,
  type ContactsPermissionResponse,
  getPermissionsAsync,
  requestPermissionsAsync,
} from 'expo-contacts';

import { toPermissionStatus } from '../app/permissionStatus';
import type { ContactsPermissionStatus } from './contactsTypes';

function toStatus(answer: ContactsPermissionResponse): ContactsPermissionStatus {
  const status = toPermissionStatus(answer);
  return status === 'granted' && answer.accessPrivileges === 'limited' ? 'limited' : status;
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
