import { html } from 'hono/html';

import type { InboxMessage } from './inbox';

function renderMessage({ to, subject, code, link, sentAt }: InboxMessage) {
  return html`<article>
    <small>To ${to} · ${new Date(sentAt).toLocaleTimeString()}</small>
    <h2>${subject}</h2>
    <code>${code}</code>
    ${link ? html`<a href="${link}">Open the link</a>` : ''}
  </article>`;
}

export function renderInboxPage(messages: InboxMessage[]) {
  return html`<!doctype html>
    <html lang="en">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width, initial-scale=1" />
      <title>Oravine inbox</title>
      <style>
        body {
          max-width: 34rem;
          margin: 2rem auto;
          padding: 0 1rem;
          background: #070908;
          color: #f2f5f3;
          font:
            16px/1.5 system-ui,
            sans-serif;
        }
        article {
          margin: 1rem 0;
          padding: 1rem 1.25rem 1.25rem;
          border-radius: 14px;
          background: #151a18;
        }
        h2 {
          margin: 0.1rem 0 0.6rem;
          font-size: 1.1rem;
        }
        p,
        small {
          color: #a3aea9;
        }
        code {
          font-size: 1.6rem;
          letter-spacing: 0.15em;
          user-select: all;
        }
        a {
          color: #5ef0b8;
        }
        article a {
          float: right;
          margin-top: 0.4rem;
        }
      </style>
      <h1>Inbox</h1>
      <p>Mail and text messages from the local backend land here. <a href="">Check again</a></p>
      ${messages.length > 0 ? messages.map(renderMessage) : html`<article>Nothing has been sent yet.</article>`}
    </html>`;
}
