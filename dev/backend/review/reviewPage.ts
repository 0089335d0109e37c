import { html } from 'hono/html';

import { renderDevPage } from '../gateway/devPage';
import type { ReviewQueue } from './queues/reviewQueue';

export type WaitingItem = Record<string, unknown> & {
  id: string;
  title: string;
  since: Date;
  except?: string | null;
};
export type ShownItem = WaitingItem & { pictures: string[]; version: string };
export type WaitingQueue = {
  name: string;
  title: string;
  decisions: string[];
  note?: ReviewQueue['note'];
  items: ShownItem[];
};

const formatValue = (value: unknown) => (value instanceof Date ? value.toLocaleString() : String(value));

function renderPicture(address: string) {
  // Video elements can also play voice messages.
  return /\.(mp4|mov|m4v|m4a|aac|wav|caf)(\?|$)/.test(address)
    ? html`<video src="${address}" controls preload="metadata"></video>`
    : html`<img src="${address}" alt="" loading="lazy" referrerpolicy="no-referrer" />`;
}

function renderNote({ label, choices }: NonNullable<ReviewQueue['note']>) {
  if (!choices) return html`<label>${label} <input name="note" /></label>`;
  return html`<fieldset>
    <legend>${label}</legend>
    ${choices.map(
      (choice) => html`<label><input type="checkbox" name="note" value="${choice}" /> ${choice}</label> `,
    )}
  </fieldset>`;
}

function renderItem(
  queue: WaitingQueue,
  { id, title, since, except, pictures, version, ...details }: ShownItem,
) {
  const decisions = queue.decisions.filter((decision) => decision !== except);
  const known = Object.entries(details).filter(([, value]) => value !== null && value !== '');
  return html`<article>
    <small>${since.toLocaleString()}</small>
    <h3>${title}</h3>
    ${pictures.map(renderPicture)}
    <dl>
      ${known.map(
        ([name, value]) =>
          html`<dt>${name}</dt>
            <dd>${formatValue(value)}</dd>`,
      )}
    </dl>
    <form method="post">
      <input type="hidden" name="queue" value="${queue.name}" />
      <input type="hidden" name="id" value="${id}" />
      <input type="hidden" name="seen" value="${version}" />
      ${queue.note ? renderNote(queue.note) : ''}
      ${decisions.map((decision) => html`<button name="decision" value="${decision}">${decision}</button>`)}
    </form>
  </article>`;
}

export function renderReviewPage(
  queues: WaitingQueue[],
  { hasInbox, wasMissed }: { hasInbox?: boolean; wasMissed: boolean },
) {
  const waiting = queues.filter(({ items }) => items.length > 0);
  return renderDevPage(
    'Review',
    'What members sent in waits here for a decision.',
    [
      html`${
        wasMissed &&
        html`<article role="alert">
          Your decision didn’t count, because the item has changed or was already decided.
        </article>`
      }`,
      ...waiting.map(
        (queue) =>
          html`<h2 id="${queue.name}">${queue.title}</h2>
            ${queue.items.map((item) => renderItem(queue, item))}`,
      ),
      html`${waiting.length === 0 && html`<article>Nothing waits for a decision.</article>`}`,
    ],
    hasInbox,
  );
}
