export const REALTIME_CHANNEL = { dmInbox: 'dm:inbox', pulseFeed: 'pulse:feed-updates' } as const;

export function realtimePulseFeedChannel(cityKey: string): string {
  return `${REALTIME_CHANNEL.pulseFeed}:${cityKey.trim()}`;
}

export function realtimeNotificationsChannel(userId: string): string {
  return `user_notifications:${userId.trim()}`;
}

export function realtimeDmThreadChannel(conversationId: string): string {
  return `dm:thread:${conversationId.trim()}`;
}

export function realtimeCommentsChannel(contentType: string, contentId: string): string {
  return `comments:${contentType}:${contentId.trim()}`;
}

export function realtimeCreatorMediaChannel(assetId: string): string {
  return `creator-media:${assetId.trim()}`;
}

/** The client makes a topic by adding a prefix to the channel's name, usually "realtime:". */
export function topicMatchesRealtimeChannel(topic: string, name: string): boolean {
  return topic !== '' && (topic === name || topic.endsWith(`:${name}`));
}
