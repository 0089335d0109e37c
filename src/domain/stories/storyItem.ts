/** A story bubble, and an entry of the story viewer's playlist. */
export type StoryItem = {
  id: string;
  name: string;
  avatar: string;
  isLive: boolean;
  isOnline: boolean;
  verified: boolean;
  /**
   * If false, the viewer's filter ignores the story's age, and its slide may use a bundled
   * picture.
   */
  hasRealContent: boolean;
  kind?: 'scene' | 'clip' | 'live';
  /**
   * The clip's id without the `clip_` prefix that the clip mappers give `id`.
   */
  clipId?: string;
  bubbleLabel?: 'Live' | 'New' | 'Following' | 'Nearby';
  liveSessionId?: string;
  teamCode?: string;
  thumbnailUrl?: string;
  userId?: string;
  eventId?: string;
  placeId?: string;
  mediaUrl?: string;
  mediaType?: 'image' | 'video';
  caption?: string;
  subLabel?: string;
  createdAt?: string;
  expiresAt?: string;
};
