/*
 * Chooses how a post in the feed is shown: posts with a clip ID get a reduced card, and the others
 * get a card with engagement and a link to their context.
 */
import { useRouter } from 'expo-router';
import { memo } from 'react';

import type { PulseFeedPost } from '@/domain/pulse/screen/feedRows';
import { useCardEngagement } from '@/hooks/social/useCardEngagement';
import { navigateToPulsePostContext } from '@/services/pulse/navigation/postNavigation';

import { PulsePostCard } from './PulsePostCard';

interface PulseFeedPostCardProps {
  post: PulseFeedPost;
  onOpenPost: (post: PulseFeedPost) => void;
}

/**
 * Scenes and highlights can't be liked or commented on here, because the full-screen viewer has buttons for
 * that.
 */
export const PulseFeedPostCard = memo(function PulseFeedPostCard({
  post,
  onOpenPost,
}: PulseFeedPostCardProps) {
  // The card gets a copy without title, activity text and city, but onOpenPost still receives the
  // full post.
  return post.clipId ? (
    <PulsePostCard
      post={{ ...post, title: undefined, activityText: '', city: '' }}
      onOpenPost={() => onOpenPost(post)}
    />
  ) : (
    <EngagedPostCard post={post} onOpenPost={onOpenPost} />
  );
});

/**
 * A component of its own, because the engagement hook can't be called conditionally. This way it
 * doesn't run for clips.
 */
function EngagedPostCard({ post, onOpenPost }: PulseFeedPostCardProps) {
  const router = useRouter();
  const engagement = useCardEngagement('pulse_post', post.id, post);
  return (
    <PulsePostCard
      {...engagement}
      post={post}
      onOpenPost={onOpenPost}
      onCommentPress={() => onOpenPost(post)}
      onOpenContext={() => navigateToPulsePostContext(router, post)}
    />
  );
}
