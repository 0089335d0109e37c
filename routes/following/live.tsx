export { FollowingLiveListScreen as default } from '@/components/following/lists/FollowingLiveListScreen';
