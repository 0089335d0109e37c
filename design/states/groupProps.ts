import { Platform, type Role } from 'react-native';

/**
 * Gives a group of elements a name for screen readers, in browsers only. iOS never announces such a name, and Android
 * announces it instead of the texts in the group.
 */
export const groupProps = (role: Role, label: string) =>
  Platform.OS === 'web' ? { role, 'aria-label': label } : undefined;
