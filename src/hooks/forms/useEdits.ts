import { useState } from 'react';

import { mergeEdits, type MergeFields, pickChanged } from '@/core/values/edits';

/**
 * The state of a form that edits a stored record. The form shows the newest stored version with the member's edits
 * applied, so saving never undoes another device's changes. Save only `edited`. After saving, call `settle` with the
 * form as it was when the save began.
 */
export function useEdits<Form extends object>(stored: Form, deeper?: MergeFields<Form>) {
  const [made, setMade] = useState<{ before: Form; after: Form }>();
  const merge = (edits: typeof made) =>
    edits ? mergeEdits(stored, edits.before, edits.after, deeper) : stored;
  const form = merge(made);
  const edited = pickChanged(stored, form);

  return {
    form,
    edited,
    hasChanges: Object.keys(edited).length > 0,
    change: (patch: Partial<Form>) =>
      setMade((last) => ({ before: stored, after: { ...merge(last), ...patch } })),
    /** Keeps only the edits that were made while the save was running. */
    settle: (sent: Form) => setMade((last) => last && { before: sent, after: last.after }),
  };
}
