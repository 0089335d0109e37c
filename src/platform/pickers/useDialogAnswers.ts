import { useEffect, useRef, useState } from 'react';

type Answers = { onChange: (date: Date) => void; onDismiss: () => void };

/** Android puts an open dialog back to its first value when it gets other callbacks, so these stay the same. */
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
