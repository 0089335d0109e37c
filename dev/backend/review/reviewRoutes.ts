import { createHash } from 'node:crypto';

import { Hono } from 'hono';
import type { Pool } from 'pg';
import { z } from 'zod';

import { parseInput, Refusal } from '../gateway/refusal';
import { assumeIdentity, inTransaction, type Sql } from '../postgres/connections';
import { renderReviewPage, type ShownItem, type WaitingItem } from './reviewPage';
import { REVIEW_QUEUES } from './reviewQueues';

const ITEMS_SHOWN = 50;

const decisionShape = z.object({
  queue: z.string(),
  id: z.string(),
  decision: z.string(),
  seen: z.string().optional(),
  note: z.union([z.string().trim(), z.array(z.string()).transform((ticked) => ticked.join(','))]).optional(),
});

const readTexts = (value: unknown) => [value].flat().filter((text) => typeof text === 'string');

/**
 * A hash of the item's content, which shows whether the item has changed since the page was opened. It leaves out what
 * changes without a change to the content. Otherwise, staff could never approve an artist whom members keep following.
 */
const versionOf = ({ since, followers, ...content }: WaitingItem) =>
  createHash('sha256').update(JSON.stringify(content)).digest('hex');

type ReviewedProject = {
  pool: Pool;
  /** Returns addresses at which the browser can load private files. */
  linkFiles: (bucket: string, names: string[]) => Promise<string[]>;
  /** False for a hosted project, which sends real mails. */
  hasInbox?: boolean;
};

export function createReviewRoutes({ pool, linkFiles, hasInbox }: ReviewedProject) {
  const asService = <T>(work: (sql: Sql) => Promise<T>) =>
    inTransaction(pool, async (sql) => {
      await assumeIdentity(sql, { role: 'service_role' });
      return work(sql);
    });

  async function showItem(row: WaitingItem): Promise<ShownItem> {
    const { picture, file, bucket, sender, ...details } = row;
    // An address such as "asset:…" isn't a URL. It stands for a stored file, whose name is in `file`.
    const addresses = readTexts(picture).filter((address) => !address.startsWith('asset:'));
    // Skip files that already have a public URL, which ends with the file's name.
    const names = readTexts(file).filter((name) => !addresses.some((address) => address.endsWith(name)));
    const links =
      names.length > 0 ? await linkFiles(typeof bucket === 'string' ? bucket : 'ugc-quarantine', names) : [];
    const pictures = [...new Set(addresses), ...links];
    return { ...details, pictures, version: versionOf(row) };
  }

  return new Hono()
    .get('/', async (c) => {
      const queues = await asService(async (sql) => {
        const found = [];
        for (const [name, { title, waiting, decisions, note }] of Object.entries(REVIEW_QUEUES)) {
          // Members take turns, so that nobody can fill the page.
          const rows = await sql<WaitingItem>(
            `select * from (${waiting}) waiting
             order by row_number() over (partition by to_jsonb(waiting) ->> 'sender' order by since), since
             limit ${ITEMS_SHOWN}`,
          );
          found.push({
            name,
            title,
            decisions: Object.keys(decisions),
            note,
            items: await Promise.all(rows.map(showItem)),
          });
        }
        return found;
      });
      const wasMissed = c.req.query('missed') !== undefined;
      return c.html(renderReviewPage(queues, { hasInbox, wasMissed }), 200, {
        'Cache-Control': 'no-store',
        // Another site could show the page in a frame, and trick staff into pressing its buttons.
        'X-Frame-Options': 'DENY',
      });
    })
    .post('/', async (c) => {
      // Any site can send a form to this machine, so accept only forms from this page.
      if (c.req.header('origin') !== new URL(c.req.url).origin) {
        throw new Refusal(403, 'forbidden', 'Decisions are made on the review page');
      }
      const { queue, id, decision, seen, note } = parseInput(
        decisionShape,
        await c.req.parseBody({ all: true }),
      );
      const chosen = new Map(Object.entries(REVIEW_QUEUES)).get(queue);
      const statement = new Map(Object.entries(chosen?.decisions ?? {})).get(decision);
      if (!chosen || !statement) throw new Refusal(404, 'not_found', 'There is no such decision');

      const isDecided = await asService(async (sql) => {
        // On an old page, the item may already be decided, or its author may have changed it since. Do nothing then.
        const [item] = await sql<WaitingItem>(
          `select * from (${chosen.waiting}) waiting where id::text = $1`,
          [id],
        );
        if (!item || item.except === decision) return false;
        if (seen && seen !== versionOf(item) && !chosen.removals?.includes(decision)) return false;
        await sql(statement, [id]);
        if (note && chosen.note) await sql(chosen.note.store, [id, note]);
        return true;
      });
      return c.redirect(isDecided ? `/dev/review#${queue}` : '/dev/review?missed', 303);
    });
}
