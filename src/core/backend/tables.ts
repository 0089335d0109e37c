// Lists the tables behind each kind of action, with functions that tell whether the app may use them. At the moment,
// all these functions return true, because `AVAILABLE_TABLES` contains all these tables.

import type { Database } from './database.generated';

type CreatedTable = keyof Database['public']['Tables'];
type OnlyMissing = Record<string, 'missing'> & { [Table in CreatedTable]?: never };
type ListMissing<Tables extends OnlyMissing> = keyof Tables;

/**
 * Tables that no migration creates. Once a migration creates one, the code compiles only after that table's line is
 * removed here.
 */
type MissingTable = ListMissing<{
  inbox_conversations: 'missing';
  inbox_stories: 'missing';
  moderation_actions: 'missing';
  reports: 'missing';
  watch_event_checkins: 'missing';
}>;

type TableName = CreatedTable | MissingTable;
type TableRegistry = Record<string, TableName>;

export const PULSE_CONTRACT_WRITE_TABLES = [
  'event_rsvps',
  'event_checkins',
  'pulse_activity',
  'pulse_posts',
  'pulse_clips',
  'pulse_reports',
  'pulse_moderation_actions',
  'event_hosts',
] as const satisfies TableName[];

export const PULSE_ADAPTER_TABLES = {
  rsvp: 'watch_event_participations',
  checkin: 'watch_event_checkins',
  report: 'reports',
  moderation: 'moderation_actions',
} as const satisfies TableRegistry;

export const NOTIFICATION_ADAPTER_TABLES = {
  inbox: 'user_notifications',
  preferences: 'user_notification_preferences',
} as const satisfies TableRegistry;

export const PROFILE_ADAPTER_TABLES = {
  profile: 'profiles',
  fanPassport: 'fan_passports',
} as const satisfies TableRegistry;

export const CREATE_ADAPTER_TABLES = { watchEvent: 'watch_events' } as const satisfies TableRegistry;

export const DM_ADAPTER_TABLES = {
  conversations: 'dm_conversations',
  participants: 'dm_conversation_participants',
  messages: 'dm_messages',
  blocks: 'user_blocks',
  reports: 'dm_reports',
  mutes: 'user_mutes',
} as const satisfies TableRegistry;

const AVAILABLE_TABLES = new Set<TableName>([
  ...PULSE_CONTRACT_WRITE_TABLES,
  ...[
    PULSE_ADAPTER_TABLES,
    NOTIFICATION_ADAPTER_TABLES,
    PROFILE_ADAPTER_TABLES,
    CREATE_ADAPTER_TABLES,
    DM_ADAPTER_TABLES,
  ].flatMap((registry) => Object.values(registry)),
]);

function probe(...tables: TableName[]): () => boolean {
  return () => tables.every((table) => AVAILABLE_TABLES.has(table));
}

export const isRsvpContractAvailable = probe('event_rsvps');
export const isCheckinContractAvailable = probe('event_checkins');
export const isReportContractAvailable = probe('pulse_reports');
export const isRsvpAdapterAvailable = probe('watch_event_participations');
export const isCheckinAdapterAvailable = probe('watch_event_checkins');
export const isReportAdapterAvailable = probe('reports');
export const isProfileAdapterAvailable = probe('profiles');
export const isFanPassportAdapterAvailable = probe('fan_passports');
export const isWatchEventAdapterAvailable = probe('watch_events');
export const isNotificationAdapterAvailable = probe('user_notifications');
export const isDmSchemaAvailable = probe(
  'dm_conversations',
  'dm_conversation_participants',
  'dm_messages',
  'user_blocks',
);

const PROBE_BY_KIND = {
  generic: () => true,
  rsvp: () => isRsvpContractAvailable() || isRsvpAdapterAvailable(),
  checkin: () => isCheckinContractAvailable() || isCheckinAdapterAvailable(),
  report: () => isReportContractAvailable() || isReportAdapterAvailable(),
  profile: () => isProfileAdapterAvailable() && isFanPassportAdapterAvailable(),
  create: isWatchEventAdapterAvailable,
  notification: isNotificationAdapterAvailable,
  dm: isDmSchemaAvailable,
};

export type BackendActionKind = keyof typeof PROBE_BY_KIND;

export function areTablesAvailable(kind: BackendActionKind | undefined): boolean {
  return kind !== undefined && PROBE_BY_KIND[kind]();
}
