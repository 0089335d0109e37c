export { FollowingScenesNearYouListScreen as default } from '@/components/following/lists/FollowingScenesNearYouListScreen';
