// Other members' profiles, and one's own with what belongs to it.

export { EditFanPassportModal } from '@/components/profile/editor/EditFanPassportModal';
export { PublicUserProfileRoute } from '@/components/profile/public/PublicUserProfileScreen';
