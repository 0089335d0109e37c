import { useAppTranslation } from '@i18n/useAppTranslation';

import { type AlertButton, answerAlert, useAlertQueue } from '@/platform/feedback/alertQueue';

import { OvActionButton } from '../buttons/OvActionButton';
import { Dialog } from './Dialog';
import { OnTopOverlay } from './overlayTurns';

/** Draws the alerts for which the app can't use the system's dialog. In a browser, it draws all alerts. */
export function AlertHost() {
  const { t } = useAppTranslation();
  const alert = useAlertQueue((state) => state.alerts[0]);
  if (!alert) return null;

  const buttons = alert.buttons.length > 0 ? alert.buttons : [{ text: t('common.ok') }];
  const cancel = buttons.find((button) => button.style === 'cancel');
  const choices = buttons.filter((button) => button !== cancel);
  // Escape must never pick one of several choices, nor confirm a deletion.
  const dismissal =
    cancel ?? (buttons.length === 1 ? buttons.find(({ style }) => style !== 'destructive') : undefined);

  function toneOf(button: AlertButton) {
    if (button.style === 'destructive') return 'danger';
    return button !== cancel && choices.length === 1 ? 'accent' : 'secondary';
  }

  return (
    <OnTopOverlay key={alert.id}>
      <Dialog
        title={alert.title}
        message={alert.message}
        onClose={() => dismissal && answerAlert(alert, dismissal)}
        testID="app-alert"
      >
        {(cancel ? [...choices, cancel] : choices).map((button, index) => (
          <OvActionButton
            key={index}
            label={button.text}
            tone={toneOf(button)}
            onPress={() => answerAlert(alert, button)}
          />
        ))}
      </Dialog>
    </OnTopOverlay>
  );
}
