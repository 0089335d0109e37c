type BlockedIds = ReadonlySet<string>;

/** For people and plans. A host known only by name stays. */
export function withoutBlockedMembers<Item extends { userId?: string | null }>(
  items: readonly Item[],
  blocked: BlockedIds,
): Item[] {
  return items.filter(({ userId }) => !userId || !blocked.has(userId));
}

/** Once anyone is blocked, an item without an author could be theirs. */
export function filterEventRoomMediaForViewer<Item extends { authorUserId?: string | null }>(
  items: readonly Item[],
  blocked: BlockedIds,
): Item[] {
  return items.filter(({ authorUserId }) => (authorUserId ? !blocked.has(authorUserId) : blocked.size === 0));
}
