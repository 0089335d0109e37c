/** Without the tab, a festival's room would open on its schedule. */
export const eventChatHref = (eventId: string, title?: string) =>
  ({ pathname: '/event/[id]/comments', params: { id: eventId, title, tab: 'chat' } }) as const;
