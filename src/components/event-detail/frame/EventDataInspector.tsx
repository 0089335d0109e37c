import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isDevBuild } from '@config/settings';
import { Card } from '@design/surfaces/Card';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';

import type { EventDetail } from '@/domain/event-detail/eventDetail';

const FIELDS = [
  'eventId',
  'backendStatus',
  'audience',
  'sourceName',
  'cityKey',
  'timeZone',
  'startsAt',
  'endsAt',
] as const;
const MAX_JSON_LENGTH = 1200;

function describePayload(payload: EventDetail['sourcePayload']): string {
  const json = payload ? JSON.stringify(payload, null, 1) : '';
  return json.length > MAX_JSON_LENGTH ? `${json.slice(0, MAX_JSON_LENGTH)}\n…` : json;
}

/** Only development builds show this, so its texts aren't translated. */
export function EventDataInspector({ event }: { event: EventDetail }) {
  const [isOpen, setIsOpen] = useState(false);
  if (!isDevBuild) return null;

  return (
    <Card>
      <ListRow
        title="Event data"
        icon="code-slash-outline"
        aria-expanded={isOpen}
        onPress={() => setIsOpen(!isOpen)}
      />
      {isOpen && (
        <>
          {FIELDS.map((field) => (
            <View key={field} style={styles.entry}>
              <Text variant="metadata" color="v3TextMuted" style={styles.key}>
                {field}
              </Text>
              <Text variant="metadata" selectable style={styles.value}>
                {event[field]}
              </Text>
            </View>
          ))}
          <Text variant="metadata" selectable style={styles.json}>
            {describePayload(event.sourcePayload)}
          </Text>
        </>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  entry: { flexDirection: 'row' },
  key: { minWidth: 120 },
  value: { flex: 1 },
  json: { fontFamily: 'monospace' },
});
