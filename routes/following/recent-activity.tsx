export { FollowingRecentActivityListScreen as default } from '@/components/following/lists/FollowingRecentActivityListScreen';
