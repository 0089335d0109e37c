import type * as Contacts from './contacts';

// A page has no address book to read.

export const readContactsPermission: typeof Contacts.readContactsPermission = async () => 'unavailable';
export const askForContactsPermission: typeof Contacts.askForContactsPermission = async () => 'unavailable';
export const readContactEmails: typeof Contacts.readContactEmails = async () => [];
