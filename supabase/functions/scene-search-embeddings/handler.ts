import { withCorsHeaders } from '../_shared/cors.ts';
import { openServiceClient } from '../_shared/serviceKey.ts';
import { compareWith } from './embedding.ts';

type Env = Record<string, string | undefined>;
type Search = { query: string; documents: { id: string; haystack: string }[] };

const MAX_BYTES = 300_000;
const MAX_QUERY = 200;
const MAX_DOCUMENTS = 100;
const MAX_ID = 100;
const MAX_TEXT = 1000;

const isText = (value: unknown, length: number): value is string =>
  typeof value === 'string' && value.length > 0 && value.length <= length;

async function readSearch(request: Request): Promise<Search | null> {
  const text = await request.text();
  if (text.length > MAX_BYTES) return null;
  try {
    const { query, documents }: Partial<Search> = JSON.parse(text) ?? {};
    const isSound =
      isText(query, MAX_QUERY) &&
      Array.isArray(documents) &&
      documents.length <= MAX_DOCUMENTS &&
      documents.every((document) => isText(document?.id, MAX_ID) && isText(document.haystack, MAX_TEXT));
    return isSound ? { query, documents } : null;
  } catch {
    return null;
  }
}

/** Limits the calls from each IP address, not from each member, because guests search too. */
async function mayAsk(request: Request, env: Env): Promise<boolean> {
  const address =
    request.headers.get('cf-connecting-ip') ??
    request.headers.get('x-forwarded-for')?.split(',').at(-1)?.trim();
  const client = openServiceClient(env);
  const { data, error } = await client.rpc('take_similarity_turn', { p_caller: address ?? 'guest' });
  if (error) throw new Error(error.message);
  return data === true;
}

/** Neither the query nor the texts are stored or logged. */
export function handler(request: Request, env: Env): Promise<Response> {
  return withCorsHeaders(request, async () => {
    const search = await readSearch(request);
    if (!search) return Response.json({ ok: false }, { status: 400 });
    if (!(await mayAsk(request, env))) return Response.json({ ok: false }, { status: 429 });

    const likenessOf = compareWith(search.query);
    const data = search.documents.map(({ id, haystack }) => ({ id, score: likenessOf(haystack) }));
    return Response.json({ ok: true, data });
  });
}
