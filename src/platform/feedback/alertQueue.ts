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

/** Alerts that the app draws itself, one at a time, where the system has no fitting dialog. */
export const useAlertQueue = create<{ alerts: QueuedAlert[] }>(() => ({ alerts: [] }));

let lastId = 0;

export function enqueueAlert(title: string, message?: string, buttons: readonly AlertButton[] = []): void {
  askRevocably(title, message, buttons);
}

/**
 * Asks what may settle itself meanwhile, and answers a function that takes the question away then. No system offers that
 * for its own dialogs.
 */
export function askRevocably(
  title: string,
  message: string | undefined,
  buttons: readonly AlertButton[],
): () => void {
  const alert: QueuedAlert = { id: ++lastId, title, message, buttons };
  useAlertQueue.setState(({ alerts }) => ({ alerts: [...alerts, alert] }));
  return () => answerAlert(alert);
}

/** Closes an alert and runs the chosen button, if any, once however often it is pressed. */
export function answerAlert(alert: QueuedAlert, button?: AlertButton): void {
  const { alerts } = useAlertQueue.getState();
  if (!alerts.includes(alert)) return;
  useAlertQueue.setState({ alerts: alerts.filter((queued) => queued !== alert) });
  button?.onPress?.();
}
