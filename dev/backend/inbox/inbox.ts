const MESSAGES_KEPT = 500;

export type InboxMessage = {
  /** An e-mail address, a phone number with its "+", or the token of a device. */
  to: string;
  subject: string;
  /** A push has its words here, and a mail with a link alone has nothing. */
  code: string;
  link?: string;
  sentAt: string;
};

export type Inbox = ReturnType<typeof createInbox>;

/** Mail, text messages and pushes end here instead of leaving the machine. */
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
      return to
        ? newestFirst.filter((message) => message.to.toLowerCase() === to.toLowerCase())
        : newestFirst;
    },
  };
}
