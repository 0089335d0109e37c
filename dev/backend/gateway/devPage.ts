import { html } from 'hono/html';
import type { HtmlEscapedString } from 'hono/utils/html';

type Markup = HtmlEscapedString | Promise<HtmlEscapedString>;

export function renderDevPage(title: string, intro: string, content: Markup | Markup[], hasInbox = true) {
  return html`<!doctype html>
    <html lang="en">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width, initial-scale=1" />
      <title>Oravine ${title.toLowerCase()}</title>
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
          overflow-wrap: anywhere;
        }
        nav a {
          margin-right: 1rem;
        }
        article {
          margin: 1rem 0;
          padding: 1rem 1.25rem 1.25rem;
          border-radius: 14px;
          background: #151a18;
        }
        h2 {
          margin: 2rem 0 0;
          font-size: 1.3rem;
        }
        h3 {
          margin: 0.1rem 0 0.6rem;
          font-size: 1.1rem;
        }
        p,
        small,
        dt {
          color: #a3aea9;
        }
        a {
          color: #5ef0b8;
        }
        code {
          font-size: 1.6rem;
          letter-spacing: 0.15em;
          user-select: all;
        }
        code + a {
          float: right;
          margin-top: 0.4rem;
        }
        img,
        video {
          display: block;
          max-width: 100%;
          max-height: 16rem;
          border-radius: 8px;
        }
        iframe {
          width: 100%;
          height: 24rem;
          border: 0;
          border-radius: 8px;
          background: #fff;
        }
        dl {
          display: grid;
          grid-template-columns: max-content 1fr;
          gap: 0.2rem 1rem;
        }
        dd {
          margin: 0;
          white-space: pre-wrap;
        }
        fieldset {
          margin: 0.75rem 0 0;
          padding: 0;
          border: 0;
        }
        legend {
          color: #a3aea9;
        }
        fieldset label {
          display: inline-block;
          margin-right: 0.75rem;
          padding: 0.5rem 0;
        }
        button {
          min-height: 44px;
          margin: 0.75rem 0.5rem 0 0;
          padding: 0 1.25rem;
          border: 1px solid #5ef0b8;
          border-radius: 22px;
          background: none;
          color: #5ef0b8;
          font: inherit;
          cursor: pointer;
        }
        button:first-of-type {
          background: #5ef0b8;
          color: #070908;
        }
      </style>
      ${hasInbox ? html`<nav><a href="/dev/inbox">Inbox</a><a href="/dev/review">Review</a></nav>` : ''}
      <h1>${title}</h1>
      <p>${intro} <a href="?">Check again</a></p>
      ${content}
    </html>`;
}
