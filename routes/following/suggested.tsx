export { FollowingSuggestedListScreen as default } from '@/components/social/suggestions/FollowingSuggestedListScreen';
