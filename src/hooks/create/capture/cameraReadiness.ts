import { delay } from '@/core/async/timeout';

const POLL_MS = 50;

const nextFrame = () => new Promise((resolve) => requestAnimationFrame(resolve));

export async function waitForCameraModeReady({
  isReady = () => true,
  minDelayMs = 450,
  timeoutMs = 4000,
}: { isReady?: () => boolean; minDelayMs?: number; timeoutMs?: number } = {}): Promise<boolean> {
  await nextFrame();
  await nextFrame();
  await delay(minDelayMs);

  const deadline = Date.now() + Math.max(0, timeoutMs - minDelayMs);
  while (!isReady() && Date.now() < deadline) await delay(POLL_MS);
  return isReady();
}
