export type ReviewQueue = {
  title: string;
  /**
   * A query for the items that wait for a decision. Each row has an `id`, a `title`, and in `since` the time at which
   * the wait began. `picture` is the URL of a picture or video, and `file` the name of a stored file. The file is in
   * quarantine, unless there is a `bucket`. `picture` and `file` can be arrays, because staff must see everything that
   * their decision would publish. `except` names a decision that doesn't apply to this row. `sender` is the id of
   * whoever sent the item, because they take turns on the page. All other columns are shown with their names, unless
   * they are empty.
   */
  waiting: string;
  /** For each button, the statement that it runs. $1 is the row's `id`. */
  decisions: Record<string, string>;
  /**
   * The decisions that also count if the item has changed since the page was opened. Otherwise, its author could keep a
   * reported text or a refused file by changing their name every second. Leave out refusals of what the member can
   * correct, such as an event, because staff haven't seen the correction.
   */
  removals?: readonly string[];
  /**
   * A text that staff enter together with the decision, and the statement that stores the text as $2. With `choices`,
   * staff choose from these names instead, and the chosen names are stored with commas between them.
   */
  note?: { label: string; choices?: readonly string[]; store: string };
};

/** The query must join the member's profile under this alias. */
export const nameOf = (profile: string) =>
  `coalesce(${profile}.display_name, ${profile}.username, 'A member')`;
export const MEMBER_NAME = nameOf('member');
