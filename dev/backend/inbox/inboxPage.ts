import { html } from 'hono/html';

import { renderDevPage } from '../gateway/devPage';
import type { InboxMessage } from './inbox';

function renderMessage({ to, subject, code, link, body, sentAt }: InboxMessage) {
  const text = html`${code ? html`<code>${code}</code>` : ''}
  ${link ? html`<a href="${link}">Open the link</a>` : ''}`;
  return html`<article>
    <small>To ${to} · ${new Date(sentAt).toLocaleTimeString()}</small>
    <h3>${subject}</h3>
    ${body ? html`<iframe srcdoc="<base target='_top'>${body}" title="${subject}"></iframe>` : text}
  </article>`;
}

export function renderInboxPage(messages: InboxMessage[]) {
  return renderDevPage(
    'Inbox',
    'Mail, text messages and pushes from the local backend land here.',
    messages.length > 0 ? messages.map(renderMessage) : html`<article>Nothing has been sent yet.</article>`,
  );
}
