// The settings.

export { AccountSettingsScreen } from '@/components/settings/account/AccountSettingsScreen';
export { ChangeEmailScreen } from '@/components/settings/account/ChangeEmailScreen';
export { ChangePasswordScreen } from '@/components/settings/account/ChangePasswordScreen';
export { DeleteAccountScreen } from '@/components/settings/account/DeleteAccountScreen';
export { ProfileSettingsScreen } from '@/components/settings/hub/ProfileSettingsScreen';
export { BlockedUsersScreen } from '@/components/settings/privacy/BlockedUsersScreen';
export { PrivacyScreen } from '@/components/settings/privacy/PrivacyScreen';
export { AccessibilitySettingsScreen } from '@/components/settings/screens/AccessibilitySettingsScreen';
export { LegalPrivacyScreen } from '@/components/settings/screens/LegalPrivacyScreen';
export { LocationSettingsScreen } from '@/components/settings/screens/LocationSettingsScreen';
export { MoreSettingsScreen } from '@/components/settings/screens/MoreSettingsScreen';
export { CardAppearanceScreen } from '@/components/settings/cards/CardAppearanceScreen';
export { FanPulseBreakdownScreen } from '@/components/settings/fan-pulse/FanPulseBreakdownScreen';
export { SportsMatchdayPreferencesScreen } from '@/components/settings/sports/SportsMatchdayPreferencesScreen';
