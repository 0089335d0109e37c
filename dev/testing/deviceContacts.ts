import type { ContactsPermissionStatus } from '@/platform/contacts/contactsTypes';

type DeviceContacts = {
  permission: ContactsPermissionStatus;
  /** The member's answer to the system's prompt. */
  answer: ContactsPermissionStatus;
  emails: string[];
};

export const deviceContacts: DeviceContacts = { permission: 'undetermined', answer: 'granted', emails: [] };
