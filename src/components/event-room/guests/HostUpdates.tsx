import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { TextField } from '@design/forms/TextField';
import { Card } from '@design/surfaces/Card';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RelativeTime } from '@/components/lists/RelativeTime';
import { useLeaveGuard } from '@/hooks/forms/useLeaveGuard';
import { createUuid } from '@/platform/identity/crypto';
import { publishHostUpdate } from '@/services/event-room/guestHubWrites';

import type { GuestHubSectionProps } from './sectionProps';

const MAX_LENGTH = 2000;

const startDraft = () => ({ text: '', id: createUuid() });

export function HostUpdates({ eventId, hub: { updates, canAnnounce }, writer }: GuestHubSectionProps) {
  const { t } = useAppTranslation();
  const [draft, setDraft] = useState(startDraft);
  const body = draft.text.trim();
  // If the hub contains the draft's id, the update was stored and only its response got lost. If the host has
  // edited the text since then, keep the text as a new update.
  const arrived = updates.find(({ id }) => id === draft.id);
  if (arrived) setDraft({ ...startDraft(), text: arrived.body === body ? '' : draft.text });
  useLeaveGuard(body !== '');
  if (!canAnnounce && updates.length === 0) return null;

  return (
    <View style={styles.section}>
      <SectionHeader title={t('guestHub.updates')} />
      {canAnnounce && (
        <>
          <TextField
            multiline
            accessibilityLabel={t('guestHub.updatePlaceholder')}
            placeholder={t('guestHub.updatePlaceholder')}
            maxLength={MAX_LENGTH}
            value={draft.text}
            editable={!writer.isSaving}
            onChangeText={(text) => setDraft((last) => ({ ...last, text }))}
          />
          <OvActionButton
            tone="secondary"
            label={t('guestHub.publish')}
            disabled={!body || writer.isSaving}
            onPress={() =>
              void writer.runWrite(() => publishHostUpdate(eventId, body, draft.id), {
                onSaved: () => setDraft(startDraft()),
                isStored: (hub) => hub.updates.some(({ id }) => id === draft.id),
              })
            }
          />
        </>
      )}
      {updates.map((update) => (
        <Card key={update.id} style={styles.update}>
          <Text variant="body">{update.body}</Text>
          <RelativeTime since={update.createdAt} />
        </Card>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 10, marginTop: 8 }, update: { gap: 4 } });
