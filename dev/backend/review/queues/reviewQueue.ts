export type ReviewQueue = {
  title: string;
  /**
   * What waits. Each row has an `id`, a `title` and the time `since` when it waits. `picture` is the address of a picture or
   * video, and `file` the name of a stored one, in quarantine unless there is a `bucket`. Either may be an array: staff have to
   * see all that their decision would publish. Any further column is shown beside its name, unless it is null.
   */
  waiting: string;
  /** The button, and the statement that it runs for the row whose `id` is $1. Triggers and jobs do the rest. */
  decisions: Record<string, string>;
  /**
   * Something to write along with the decision, and the statement that stores it as $2. With `choices` it is ticked
   * instead, and stored as their names between commas.
   */
  note?: { label: string; choices?: readonly string[]; store: string };
};

/** The name of a member, for a query that joins their profile under this alias. */
export const nameOf = (profile: string) =>
  `coalesce(${profile}.display_name, ${profile}.username, 'A member')`;
export const MEMBER_NAME = nameOf('member');
