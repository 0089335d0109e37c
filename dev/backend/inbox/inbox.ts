const MESSAGES_KEPT = 500;

export type InboxMessage = {
  /** An email address, a phone number with its "+", or a device's push token. */
  to: string;
  subject: string;
  /** For a push, this is its text. For an email with only a link, this is empty. */
  code: string;
  link?: string;
  /** The HTML of an email. */
  body?: string;
  /** Only pushes have a priority. */
  priority?: string;
  /** For how many seconds a push waits for a phone that is off. */
  ttl?: number;
  sentAt: string;
};

export type Inbox = ReturnType<typeof createInbox>;

/** Collects emails, text messages and pushes, so that they never leave the machine. */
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
