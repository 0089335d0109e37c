/*
 * Connects a profile to its account at the ticketing partner, replaces the token of an existing
 * connection, or disconnects it. The stored connection is read once per entity and read again
 * after each action, and the texts, the buttons and the polling all follow from it. Connect and
 * disconnect share one path, change, so they can't differ in how they report results or clear the
 * token. The typed organizer id and token live only in this component's state.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { TextField } from '@design/forms/TextField';
import { InlineError } from '@design/states/InlineError';
import { Notice } from '@design/states/Notice';
import { Divider } from '@design/surfaces/Divider';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { BackendResult } from '@/core/backend/result';
import { formatShortDateTime } from '@/core/format/dateText';
import { SECOND_MS } from '@/core/time/durations';
import { isOneOf } from '@/core/values/read';
import { joinLine } from '@/domain/events/labels/displayText';
import { isShotgunConnected, type ShotgunConnection } from '@/domain/professional/ticketingConnection';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import {
  connectShotgunOrganizer,
  disconnectShotgunOrganizer,
  getShotgunConnectionStatus,
} from '@/services/professional/ticketingConnection';

const ANSWER_POLL_MS = 2 * SECOND_MS;
/**
 * Permission statuses that have a translation. A status outside this list is shown as its raw
 * value instead of being looked up under a missing key.
 */
const STATUSES = ['active', 'refused', 'revoked'] as const;
/**
 * Error codes that have a translated warning. Unlike an unknown status, an unknown code shows no
 * notice at all.
 */
const ERRORS = ['partner_refused', 'partner_unavailable', 'answer_unreadable'] as const;

/**
 * True while a connection counts as connected but has neither a successful sync nor an error code.
 * Either one ends the wait: a refused token sets a code, a working one sets a sync time. With no
 * connection, isShotgunConnected decides first and the optional chaining covers null and
 * undefined.
 */
const awaitsAnswer = (connection: ShotgunConnection | null | undefined) =>
  isShotgunConnected(connection) && !connection?.lastSuccessfulSyncAt && !connection?.lastErrorCode;

/** Shotgun is a ticketing partner. */
export function ShotgunConnectPanel({ entityId, enabled }: { entityId: string; enabled: boolean }) {
  const { t, language } = useAppTranslation();
  // A null scope stands for nothing to read, so a profile without ticketing doesn't ask for a
  // connection status.
  const status = useScopedRead(enabled ? entityId : null, () => getShotgunConnectionStatus(entityId));
  const { data: connection, reload } = status;
  // Undefined means the user hasn't touched the field, which is not the same as an emptied field.
  const [typedId, setTypedId] = useState<string>();
  const [apiToken, setApiToken] = useState('');
  const [message, setMessage] = useState<{ info?: string; error?: string }>({});
  const { running, attempt } = useSingleAttempt<'connect' | 'disconnect'>();

  // The partner needs a moment to check a new token, so poll for the result.
  useEffect(() => {
    // Each run sets at most one timer. When the reload brings a new connection value, the effect
    // runs again and decides whether another wait is needed, so polling stops by itself once there
    // is a sync time or an error code. The cleanup drops a pending timer on unmount or when the
    // connection changes.
    if (!awaitsAnswer(connection)) return undefined;
    const timer = setTimeout(() => void reload(), ANSWER_POLL_MS);
    return () => clearTimeout(timer);
  }, [connection, reload]);

  // Has to stay below the hooks, since React needs the same hooks to run on every render even if
  // enabled changes.
  if (!enabled) return null;
  // Typed text wins over the stored id, even when it is empty. With 123 stored, the field shows
  // 123 until the user types; clearing it gives an empty string, not 123 again, and that disables
  // the connect button.
  const organizerId = typedId ?? connection?.shotgunOrganizerId ?? '';
  const isActive = isShotgunConnected(connection);
  const editing = { editable: running === null, autoCapitalize: 'none', autoCorrect: false } as const;

  // Both buttons go through here, with send holding the actual request. The kind selects the
  // success text, so connect leads to entityProfile.shotgunConnected.
  const change = (kind: 'connect' | 'disconnect', send: () => Promise<BackendResult<string>>) =>
    void attempt(kind, async () => {
      setMessage({});
      const result = await send();
      // Clears the token whatever the outcome, so it doesn't linger in the field. After a refusal
      // the user has to enter it again, while the organizer id stays.
      setApiToken('');
      setMessage(
        result.ok
          ? { info: t(`entityProfile.shotgun${kind === 'connect' ? 'Connected' : 'Disconnected'}`) }
          : { error: result.error.userMessage },
      );
      // The answer to the request only feeds the message. The status line and the disconnect
      // button depend on the connection, so it is read again, and after connecting this also lets
      // the polling start.
      await reload();
    });

  return (
    <View style={styles.panel} testID="shotgun-connect-panel">
      <Divider />
      <SectionHeader title={t('entityProfile.shotgunTitle')} subtitle={t('entityProfile.shotgunHelp')} />
      {connection && (
        <Text variant="supporting" color="v3TextSecondary" testID="shotgun-connection-status">
          {joinLine(
            t('entityProfile.shotgunStatus', {
              status: isOneOf(connection.permissionStatus, STATUSES)
                ? t(`shotgun.status.${connection.permissionStatus}`)
                : connection.permissionStatus,
            }),
            connection.lastSuccessfulSyncAt &&
              t('shotgun.lastSync', {
                when: formatShortDateTime(connection.lastSuccessfulSyncAt, language),
              }),
          )}
        </Text>
      )}
      {isOneOf(connection?.lastErrorCode, ERRORS) && (
        <Notice tone="warning" message={t(`shotgun.errors.${connection.lastErrorCode}`)} />
      )}
      <TextField
        {...editing}
        label={t('entityProfile.shotgunOrganizerId')}
        placeholder="12345"
        value={organizerId}
        onChangeText={setTypedId}
        maxLength={100}
        testID="shotgun-organizer-id"
      />
      <TextField
        {...editing}
        secureTextEntry
        autoComplete="off"
        label={t('entityProfile.shotgunApiToken')}
        placeholder={t(isActive ? 'shotgun.tokenKeepPlaceholder' : 'shotgun.tokenPlaceholder')}
        value={apiToken}
        onChangeText={setApiToken}
        maxLength={4000}
        testID="shotgun-api-token"
      />
      <OvActionButton
        tone="secondary"
        label={t(`entityProfile.shotgun${isActive ? 'Reconnect' : 'Connect'}`)}
        disabled={running !== null || !organizerId.trim() || !apiToken.trim()}
        busy={running === 'connect'}
        onPress={() =>
          change('connect', () =>
            connectShotgunOrganizer({ entityId, shotgunOrganizerId: organizerId, apiToken }),
          )
        }
        testID="shotgun-connect-submit"
      />
      {isActive && (
        <OvActionButton
          tone="danger"
          label={t('entityProfile.shotgunDisconnect')}
          disabled={running !== null}
          busy={running === 'disconnect'}
          onPress={() => change('disconnect', () => disconnectShotgunOrganizer(entityId))}
          testID="shotgun-disconnect"
        />
      )}
      {message.info && <Notice tone="success" message={message.info} />}
      <InlineError message={message.error ?? status.error?.userMessage} />
    </View>
  );
}

const styles = StyleSheet.create({ panel: { gap: 16 } });
