export type ContactsPermissionStatus = 'granted' | 'limited' | 'undetermined' | 'denied' | 'unavailable';
