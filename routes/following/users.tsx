export { FollowingUsersListScreen as default } from '@/components/social/suggestions/FollowingUsersListScreen';
