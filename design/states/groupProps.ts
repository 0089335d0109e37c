import { Platform, type Role } from 'react-native';

/**
 * Names what a view holds to a browser's screen reader. An iPhone's never says such a name, and Android's says it in
 * place of the texts in the view.
 */
export const groupProps = (role: Role, label: string) =>
  Platform.OS === 'web' ? { role, 'aria-label': label } : undefined;
