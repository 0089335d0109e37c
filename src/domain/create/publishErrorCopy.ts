import { t } from '@i18n/i18n';

import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { containsAny } from '@/core/text/words';
import { readRecord, readString } from '@/core/values/read';

type PublishFailure = {
  cause?: unknown;
  message?: string;
  code?: string;
  userId?: string | null;
  route?: string | null;
  actionType?: string | null;
  table?: string | null;
};

type Rule = {
  codes?: string[];
  words: string[];
  key: 'sessionExpired' | 'invalidField' | 'invalidWatchPlace' | 'invalidMatch' | 'invalidSchedule';
};

const PERMISSION = {
  codes: ['RLS_DENIED', '42501'],
  words: ['policy', 'row-level security', 'permission denied'],
};

/** The first matching rule wins: a message about a place may also contain "null value". */
const RULES: Rule[] = [
  {
    codes: ['AUTH_SESSION_MISSING', 'AUTH_REQUIRED'],
    words: ['jwt expired', 'session expired', 'invalid claim', 'created_by'],
    key: 'sessionExpired',
  },
  { words: ['vibe_tags'], key: 'invalidField' },
  { words: ['watch_place_id'], key: 'invalidWatchPlace' },
  { words: ['match_id'], key: 'invalidMatch' },
  { words: ['starts_at', 'null value', 'ends_at', 'event_already_over'], key: 'invalidSchedule' },
  {
    words: ['invalid input value', 'enum', 'foreign key', 'check constraint', 'event_form_invalid'],
    key: 'invalidField',
  },
];

const fits = ({ codes = [], words }: Omit<Rule, 'key'>, code: string, text: string) =>
  codes.includes(code) || containsAny(text, words);

export function formatCreatePublishUserMessage({ cause, ...failure }: PublishFailure): string {
  const error = readRecord(cause);
  const isDescribed = typeof error.message === 'string';
  const message = readString(error.message) ?? failure.message ?? '';
  const code = (isDescribed && readString(error.code)) || failure.code || '';
  const text = message.toLowerCase();

  if (fits(PERMISSION, code, text)) {
    const { userId = null, route = null, actionType = null, table = null } = failure;
    logFeatureEvent({
      feature: 'world_cup_create',
      event: 'create_rls_error',
      level: 'warn',
      data: { userId, route, actionType, table, errorMessage: message, code },
    });
    return t('create.publishErrors.permission');
  }
  const rule = RULES.find((candidate) => fits(candidate, code, text));
  return t(`create.publishErrors.${rule?.key ?? 'generic'}`);
}
