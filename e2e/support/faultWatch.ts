import { readdirSync } from 'node:fs';
import { parse } from 'node:path';

import type { BrowserContext, Response } from '@playwright/test';

import { isSchemaErrorCode } from '@dev/backend/rest/schemaErrors';

const KEY_AREAS = readdirSync('i18n/locales/en').map((file) => parse(file).name);
const RAW_KEY_SOURCE = `^(${KEY_AREAS.join('|')})(\\.\\w+)+$|\\{\\{\\w+\\}\\}`;

declare global {
  function reportRawText(text: string): void;
}

/** This function runs in the page. */
function watchForRawKeys(source: string) {
  const rawKey = new RegExp(source);
  const inspect = (root: Node) => {
    const walker = document.createTreeWalker(root, NodeFilter.SHOW_TEXT | NodeFilter.SHOW_ELEMENT);
    for (let node: Node | null = root; node; node = walker.nextNode()) {
      if (node.parentElement?.closest('script, style')) continue;
      const text = node instanceof Element ? node.getAttribute('aria-label') : node.textContent;
      if (text && rawKey.test(text.trim())) reportRawText(text);
    }
  };
  new MutationObserver((changes) => {
    for (const change of changes) {
      if (change.type === 'characterData') inspect(change.target);
      else change.addedNodes.forEach(inspect);
    }
  }).observe(document, { subtree: true, childList: true, characterData: true });
}

async function readSchemaFault(response: Response) {
  if (response.ok() || !response.url().includes('/rest/v1/')) return undefined;
  const body: { code?: string; message?: string } | null = await response.json().catch(() => null);
  return body?.code && isSchemaErrorCode(body.code) ? `${body.code} ${body.message}` : undefined;
}

function isOutside({ protocol, hostname }: URL) {
  return protocol.startsWith('http') && hostname !== '127.0.0.1';
}

/** The browser's message for a video whose screen is closed before the video has started. Members don't notice this. */
const LEFT_VIDEO = /play\(\) request was interrupted/;

/** Collects faults that must not happen in any test. */
export function createFaultWatch() {
  const faults = new Set<string>();
  const expected = [LEFT_VIDEO];

  return {
    async watch(context: BrowserContext) {
      context.on('weberror', (event) =>
        faults.add(`Uncaught error: ${event.error().stack || event.error().message}`),
      );
      context.on('request', (request) => {
        if (isOutside(new URL(request.url()))) faults.add(`Outside request: ${request.url()}`);
      });
      context.on('response', async (response) => {
        const fault = await readSchemaFault(response);
        if (fault) faults.add(`Schema error: ${fault}`);
      });
      await context.exposeFunction('reportRawText', (text: string) =>
        faults.add(`Raw translation key: ${text}`),
      );
      await context.addInitScript(watchForRawKeys, RAW_KEY_SOURCE);
    },

    /** For a test that causes a fault on purpose. */
    allow: (pattern: RegExp) => void expected.push(pattern),

    list: () => [...faults].filter((fault) => !expected.some((pattern) => pattern.test(fault))),
  };
}

export type FaultWatch = ReturnType<typeof createFaultWatch>;
