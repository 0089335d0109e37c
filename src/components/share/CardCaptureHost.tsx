/*
 * Renders a card off screen on demand and captures it as an image. The registered function puts a
 * request into state, which mounts the card; the second effect then captures it and resolves the
 * caller's promise.
 */
import { type ComponentType, useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';

import type { RegisterCapture } from '@/services/share/cardCapture';
import { captureViewToPng } from '@/services/share/shareImages';

import { CaptureStage } from './CaptureStage';

const SETTLE_DELAY_MS = 180;

type Request<Data> = { data: Data; answer: (uri: string | null) => void };

/**
 * Captures the latest request. A request gets null if its capture fails, if a newer request replaces it, or if the host
 * unmounts first.
 */
export function CardCaptureHost<Data extends object>({
  register,
  Card,
}: {
  register: RegisterCapture<Data>;
  Card: ComponentType<Data>;
}) {
  const stage = useRef<View>(null);
  const [request, setRequest] = useState<Request<Data> | null>(null);

  useEffect(() => {
    let newest: Request<Data> | undefined;
    register(
      (data) =>
        new Promise((answer) => {
          // Has no effect if the earlier request was already answered, because a promise settles
          // only once.
          newest?.answer(null);
          newest = { data, answer };
          setRequest(newest);
        }),
    );
    return () => {
      register(null);
      newest?.answer(null);
    };
  }, [register]);

  useEffect(() => {
    if (!request) return;
    void captureViewToPng(stage, SETTLE_DELAY_MS).then((uri) => {
      request.answer(uri);
      // A newer request may have arrived during the capture. Clearing it here would unmount its
      // card too early.
      setRequest((current) => (current === request ? null : current));
    });
  }, [request]);

  return (
    request && (
      <CaptureStage ref={stage}>
        <Card {...request.data} />
      </CaptureStage>
    )
  );
}
