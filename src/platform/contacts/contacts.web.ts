import type * as Contacts from './contacts';

// Web pages can't read an address book.

export const readContactsPermission: typeof Contacts.readContactsPermission = async () => 'unavailable';
export const askForContactsPermission: typeof Contacts.askForContactsPermission = async () => 'unavailable';
export const readContactEmails: typeof Contacts.readContactEmails = async () => [];
