type BlockedIds = ReadonlySet<string>;

/** For people and plans. Items without a `userId` are kept, such as a host who has no account. */
export function withoutBlockedMembers<Item extends { userId?: string | null }>(
  items: readonly Item[],
  blocked: BlockedIds,
): Item[] {
  return items.filter(({ userId }) => !userId || !blocked.has(userId));
}

/** If the viewer has blocked anyone, items without an author are hidden. A blocked member could have posted them. */
export function filterEventRoomMediaForViewer<Item extends { authorUserId?: string | null }>(
  items: readonly Item[],
  blocked: BlockedIds,
): Item[] {
  return items.filter(({ authorUserId }) => (authorUserId ? !blocked.has(authorUserId) : blocked.size === 0));
}
