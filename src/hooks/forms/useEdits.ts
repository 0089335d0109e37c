import { useState } from 'react';

import { layEdits, type LayFields, pickChanged } from '@/core/values/edits';

/**
 * A form over a record that is stored: it shows the newest version with the member's edits laid over it, so that saving
 * never brings back what another device has changed. Give `edited` to the save, and what was sent to `settle` after it.
 */
export function useEdits<Form extends object>(stored: Form, deeper?: LayFields<Form>) {
  const [made, setMade] = useState<{ before: Form; after: Form }>();
  const lay = (edits: typeof made) => (edits ? layEdits(stored, edits.before, edits.after, deeper) : stored);
  const form = lay(made);
  const edited = pickChanged(stored, form);

  return {
    form,
    edited,
    hasChanges: Object.keys(edited).length > 0,
    change: (patch: Partial<Form>) =>
      setMade((last) => ({ before: stored, after: { ...lay(last), ...patch } })),
    /** Keeps only what was edited while that version was being saved. */
    settle: (sent: Form) => setMade((last) => last && { before: sent, after: last.after }),
  };
}
