import { useEffect, useState } from 'react';

import { type ClipRecorderOptions, createClipRecorder, type RecorderPhase } from './clipRecorder';

export type ClipRecorder = ReturnType<typeof createClipRecorder>;

export function useClipRecorder(options: ClipRecorderOptions) {
  const [phase, setPhase] = useState<RecorderPhase>('idle');
  const [recorder] = useState(() => createClipRecorder(options, setPhase));
  useEffect(() => recorder.configure(options));
  useEffect(() => recorder.cancel, [recorder]);
  return { phase, recorder };
}
