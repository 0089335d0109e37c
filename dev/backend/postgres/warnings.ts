export type OnWarning = (warning: string) => void;

/** Below its first line, a warning says where it came from. Other messages begin with a level of their own. */
const WARNING = /^WARNING: {2}(.*(?:\n(?:\t|DETAIL:|HINT:|QUERY:|CONTEXT:).*)*)/gm;

/** Finds the warnings in what Postgres prints, such as those of a trigger that caught its own failure. */
export function readWarnings(onWarning: OnWarning): (output: string) => void {
  let unread = '';
  return (output) => {
    unread += output;
    if (!unread.endsWith('\n')) return;
    for (const [, warning = ''] of unread.matchAll(WARNING)) onWarning(warning);
    unread = '';
  };
}
