const MESSAGES_KEPT = 500;

export type InboxMessage = {
  /** An e-mail address, or a phone number with its "+". */
  to: string;
  subject: string;
  code: string;
  link?: string;
  sentAt: string;
};

export type Inbox = ReturnType<typeof createInbox>;

/** Mail and text messages end here instead of leaving the machine. */
export function createInbox() {
  let newestFirst: InboxMessage[] = [];

  return {
    deliver(message: Omit<InboxMessage, 'sentAt'>): void {
      newestFirst = [{ ...message, sentAt: new Date().toISOString() }, ...newestFirst].slice(
        0,
        MESSAGES_KEPT,
      );
    },
    list(to?: string): InboxMessage[] {
      return to ? newestFirst.filter((message) => message.to === to.toLowerCase()) : newestFirst;
    },
  };
}
