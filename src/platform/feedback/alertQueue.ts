import { create } from 'zustand';

export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export interface QueuedAlert {
  id: number;
  title: string;
  message?: string;
  buttons: readonly AlertButton[];
}

/** Alerts for which the app can't use the system's dialog. The app draws them itself, one at a time. */
export const useAlertQueue = create<{ alerts: QueuedAlert[] }>(() => ({ alerts: [] }));

let lastId = 0;

export function enqueueAlert(title: string, message?: string, buttons: readonly AlertButton[] = []): void {
  showClosableAlert(title, message, buttons);
}

/**
 * Asks a question that may become unnecessary while it is open. Returns a function that closes the question. The app
 * draws this alert itself, because an app can't close a system dialog.
 */
export function showClosableAlert(
  title: string,
  message: string | undefined,
  buttons: readonly AlertButton[],
): () => void {
  const alert: QueuedAlert = { id: ++lastId, title, message, buttons };
  useAlertQueue.setState(({ alerts }) => ({ alerts: [...alerts, alert] }));
  return () => answerAlert(alert);
}

/** Closes all alerts without an answer. Otherwise, the next member could answer them. */
export function dismissAlerts(): void {
  useAlertQueue.setState({ alerts: [] });
}

/** Pressing a button several times runs it only once. */
export function answerAlert(alert: QueuedAlert, button?: AlertButton): void {
  const { alerts } = useAlertQueue.getState();
  if (!alerts.includes(alert)) return;
  useAlertQueue.setState({ alerts: alerts.filter((queued) => queued !== alert) });
  button?.onPress?.();
}
