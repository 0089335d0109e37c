export { ProfileBadgesScreen } from '@/components/profile/badges/ProfileBadgesScreen';
export { EditFanPassportModal } from '@/components/profile/editor/EditFanPassportModal';
export { MyEventsMediaScreen } from '@/components/profile/events-media/MyEventsMediaScreen';
export { PublicUserProfileRoute } from '@/components/profile/public/PublicUserProfileScreen';
export { ProfileSelectionsScreen } from '@/components/profile/selections/ProfileSelectionsScreen';
