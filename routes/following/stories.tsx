export { FollowingStoriesListScreen as default } from '@/components/following/lists/FollowingStoriesListScreen';
