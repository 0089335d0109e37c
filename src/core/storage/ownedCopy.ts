import { mayHaveOtherTabs, runAloneAmongTabs } from '@/platform/app/otherTabs';

import { createQueue } from '../async/queue';
import { currentSessionOwnerId } from '../session/account';
import { isSameValue, mergeNestedEdits } from '../values/edits';
import { clearOwnedAsyncJson, readOwnedAsyncJson, writeOwnedAsyncJson } from './ownedStorage';

export type StoredFields<Data> = {
  [Field in keyof Data]?: {
    key: string;
    isData: (data: unknown) => data is Data[Field];
    /** For a field with data that the backend doesn't have, such as drafts. Any other field is only a cache. */
    isOnlyHere?: true;
  };
};

/** Merges the edits between `before` and `after` into `stored`, which another tab may have changed. */
export type MergeStored<Data> = (stored: Data, before: Data, after: Data) => Data;

type Definition<Data> = {
  feature: string;
  fields: StoredFields<Data>;
  merge?: MergeStored<Data>;
};

/**
 * The device's copy of a member's data.
 *
 * In a browser, all tabs share this copy, but each tab has its own data in memory. So a tab merges its edits into the
 * fields with `isOnlyHere`. If it replaced them, it would delete what another tab has stored, such as an unsent message.
 */
export function createOwnedCopy<Data extends object>({
  feature,
  fields,
  merge = mergeNestedEdits,
}: Definition<Data>) {
  const names = Object.keys(fields) as (keyof Data)[];
  /** Each save starts from the data that the previous one has stored. */
  const enqueue = createQueue();
  /** The data that this tab last read or stored. A reset replaces the object, which cancels the waiting saves. */
  let known: { data?: Data } = {};

  async function readFields(wanted: (keyof Data)[], fallback: Data): Promise<Data> {
    const found = { ...fallback };
    for (const name of wanted) {
      const field = fields[name];
      const context = { feature, source: 'ownedCopy' };
      if (field) found[name] = await readOwnedAsyncJson({ ...field, ...context, fallback: fallback[name] });
    }
    return found;
  }

  async function write(before: Data, after: Data, expectedOwnerId: string | null): Promise<void> {
    const shared = names.filter((name) => fields[name]?.isOnlyHere);
    const found = mayHaveOtherTabs() ? await readFields(shared, before) : before;
    const isUnchanged = shared.every((name) => isSameValue(found[name], before[name]));
    const [stored, next] = isUnchanged ? [before, after] : [found, merge(found, before, after)];
    await Promise.all(
      names
        .filter((name) => !isSameValue(next[name], stored[name]))
        .map((name) => writeOwnedAsyncJson(fields[name]?.key ?? '', next[name], { expectedOwnerId })),
    );
  }

  return {
    read: (fallback: Data) => readFields(names, fallback),
    /** Until the copy has been read, `save` does nothing, because it would overwrite the copy. */
    isRead: () => names.length === 0 || known.data !== undefined,
    /** Call this with the data that were read, or without data when the account changes. */
    reset(data?: Data): void {
      known = { data };
    },
    save(after: Data): void {
      const current = known;
      const ownerId = currentSessionOwnerId();
      const saving = enqueue(async () => {
        const before = current.data;
        if (current !== known || !before || names.every((name) => isSameValue(before[name], after[name])))
          return;
        await runAloneAmongTabs(`oravine:stored:${feature}`, () => write(before, after, ownerId));
        current.data = after;
      });
      // If the device can't store the data, the next save tries again.
      saving.catch(() => undefined);
    },
    async clear(ownerId: string | null | undefined): Promise<void> {
      await Promise.all(names.map((name) => clearOwnedAsyncJson(fields[name]?.key ?? '', { ownerId })));
    },
  };
}
