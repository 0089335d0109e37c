// Other members' profiles, and one's own with what belongs to it.

export { PublicUserProfileRoute } from '@/components/profile/public/PublicUserProfileScreen';
