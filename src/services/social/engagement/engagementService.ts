import type { PostgrestSingleResponse } from '@supabase/supabase-js';

import type { TranslationKey } from '@i18n/translationKey';

import type { BackendClient } from '@/core/backend/client';
import { isUniqueViolation } from '@/core/backend/databaseErrors';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { readWholeList } from '@/core/backend/wholeList';

import { beginSocialWrite } from '../writeChecks';

type Answer<Data> = PromiseLike<PostgrestSingleResponse<Data>>;

type EngagementQueries<Row, Target> = {
  insert: (target: Target) => Answer<Row | null>;
  find: (target: Target) => Answer<Row | null>;
  remove: (target: Target) => Answer<null>;
  list: (from: number, to: number) => Answer<Row[]>;
};

/** `message` is used if an exception has no message of its own. */
type Call = { action: string; message: string };
type Write = Call & { userMessage: TranslationKey };

type EngagementTable<Row, Target, Item> = {
  feature: 'like' | 'repost';
  add: Write;
  remove: Write;
  fetchAll: Call;
  disabledMessage: TranslationKey;
  query: (client: BackendClient, userId: string) => EngagementQueries<Row, Target>;
  /** Returns null if this version doesn't know the type of content. */
  mapRow: (row: Row) => Item | null;
};

/** Each table has at most one row for a member and an item. */
export function createEngagementService<Row, Target, Item>(table: EngagementTable<Row, Target, Item>) {
  const { feature, query, mapRow } = table;
  const failureOf = ({ action, message }: Call) => ({
    feature,
    message,
    source: `${feature}Service.${action}`,
  });
  const beginEngagementWrite = ({ action }: Call) =>
    beginSocialWrite({ feature, action }, table.disabledMessage);

  return {
    add: neverThrowing(failureOf(table.add), async (target: Target): Promise<BackendResult<Item>> => {
      const write = await beginEngagementWrite(table.add);
      if (!write.ok) return write;

      const { client, userId, fail } = write.data;
      const rows = query(client, userId);
      const inserted = await rows.insert(target);
      const { data, error } = isUniqueViolation(inserted.error) ? await rows.find(target) : inserted;
      if (error) return fail.fromDatabase(error, { userMessage: table.add.userMessage });

      const item = data && mapRow(data);
      return item
        ? createBackendSuccess(item)
        : fail.withCode('SUPABASE_ERROR', `${feature}_row_missing_after_write`);
    }),

    remove: neverThrowing(
      failureOf(table.remove),
      async (target: Target): Promise<BackendResult<{ removed: true }>> => {
        const write = await beginEngagementWrite(table.remove);
        if (!write.ok) return write;

        const { client, userId, fail } = write.data;
        const { error } = await query(client, userId).remove(target);
        if (error) return fail.fromDatabase(error, { userMessage: table.remove.userMessage });
        return createBackendSuccess({ removed: true });
      },
    ),

    fetchAll: neverThrowing(failureOf(table.fetchAll), async (): Promise<BackendResult<Item[]>> => {
      const read = await beginMemberRead({ feature, action: table.fetchAll.action });
      if (!read.ok) return read;

      const { client, userId, fail } = read.data;
      const { data, error } = await readWholeList(query(client, userId).list);
      return error
        ? fail.fromDatabase(error)
        : createBackendSuccess(data.flatMap((row) => mapRow(row) ?? []));
    }),
  };
}
