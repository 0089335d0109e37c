import { useEffect, useRef, useState } from 'react';

type Answers = { onChange: (date: Date) => void; onDismiss: () => void };

/**
 * Returns callbacks that are the same on every render. Changed callbacks would reset an open Android dialog to its
 * first value.
 */
export function useDialogAnswers(answers: Answers) {
  const latest = useRef(answers);
  useEffect(() => {
    latest.current = answers;
  });
  const [steady] = useState(() => ({
    onValueChange: (_event: object, date: Date) => latest.current.onChange(date),
    onDismiss: () => latest.current.onDismiss(),
  }));
  return steady;
}
