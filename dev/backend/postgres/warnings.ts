export type OnWarning = (warning: string) => void;

/** A warning's first line is followed by lines about its origin. Other messages start with their own level. */
const WARNING = /^WARNING: {2}(.*(?:\n(?:\t|DETAIL:|HINT:|QUERY:|CONTEXT:).*)*)/gm;

export function readWarnings(onWarning: OnWarning): (output: string) => void {
  let unread = '';
  return (output) => {
    unread += output;
    if (!unread.endsWith('\n')) return;
    for (const [, warning = ''] of unread.matchAll(WARNING)) onWarning(warning);
    unread = '';
  };
}
