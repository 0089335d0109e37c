import sharp from 'sharp';

import type { Member } from '../testing/backendKit';
import { eventually } from '../testing/eventually';
import { setUpTestBackend } from '../testing/testBackend';

const backend = setUpTestBackend();
let ana: Member;
let ben: Member;

const PLAIN = { contentType: 'text/plain' };
const vault = ({ client }: Member) => client.storage.from('vault');
const textAt = async (url = '') => (await fetch(url)).text();

beforeAll(() =>
  backend.sql(`
    insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
    values ('vault', 'vault', false, 16, '{text/plain}'), ('gallery', 'gallery', true, null, '{image/*}');
    create policy own_folder on storage.objects to authenticated
      using (bucket_id in ('vault', 'gallery') and (storage.foldername(name))[1] = auth.uid()::text)`),
);

beforeEach(async () => {
  [ana, ben] = await Promise.all([backend.createMember(), backend.createMember()]);
});

async function uploadNote(): Promise<string> {
  const name = `${ana.id}/notes/my note.txt`;
  expect((await vault(ana).upload(name, Buffer.from('0123456789'), PLAIN)).error).toBeNull();
  return name;
}

test('an owner can upload, list, copy and remove a file, and replace it only with the upsert option', async () => {
  const name = await uploadNote();
  const replacement = new Blob(['new'], { type: 'text/plain' });
  const read = async (path: string) => (await vault(ana).download(path)).data?.text();

  expect((await vault(ana).upload(name, replacement)).error).toMatchObject({ statusCode: '409' });
  await vault(ana).copy(name, `${ana.id}/copy.txt`);
  await vault(ana).upload(name, replacement, { upsert: true });

  expect([await read(name), await read(`${ana.id}/copy.txt`)]).toEqual(['new', '0123456789']);
  expect((await vault(ana).list(ana.id)).data).toMatchObject([
    { name: 'copy.txt', metadata: { size: 10 } },
    { name: 'notes', id: null },
  ]);
  expect((await vault(ana).remove([name])).data).toHaveLength(1);
  expect((await vault(ana).exists(name)).data).toBe(false);
});

test("another member's object cannot be read, signed, listed, replaced or removed", async () => {
  const name = await uploadNote();

  expect((await vault(ben).download(name)).error).not.toBeNull();
  expect((await vault(ben).createSignedUrl(name, 60)).error?.message).toBe('Object not found');
  expect((await vault(ben).createSignedUrls([name], 60)).data).toMatchObject([{ signedUrl: null }]);
  expect((await vault(ben).copy(name, `${ben.id}/mine.txt`)).error).not.toBeNull();
  expect((await vault(ben).list(ana.id)).data).toEqual([]);
  expect((await vault(ben).upload(name, 'mine', { ...PLAIN, upsert: true })).error).toMatchObject({
    statusCode: '403',
  });
  expect((await vault(ben).remove([name])).data).toEqual([]);
  expect((await fetch(vault(ben).getPublicUrl(name).data.publicUrl)).ok).toBe(false);
  expect(await (await vault(ana).download(name)).data?.text()).toBe('0123456789');
});

test('a bucket enforces its size and type limits', async () => {
  const upload = async (bucket: string, body: string, contentType: string) =>
    (await ana.client.storage.from(bucket).upload(`${ana.id}/file`, body, { contentType })).error;

  expect(await upload('vault', 'x'.repeat(17), 'text/plain')).toMatchObject({ statusCode: '413' });
  expect(await upload('gallery', 'x', 'text/html')).toMatchObject({ statusCode: '415' });
  expect(await upload('vault', 'x', 'text/plain;charset=utf-8')).toMatchObject({ statusCode: '415' });
  expect(await upload('missing', 'x', 'text/plain')).toMatchObject({ message: 'Bucket not found' });
  expect(await upload('vault', 'x'.repeat(16), 'text/plain')).toBeNull();
});

test.each(['a/../../keys.json', '../gallery/a', 'a/./b', '/etc/passwd', 'a\\..\\b', 'a\0b'])(
  'a file with the name %j is refused, even for the server',
  async (name) => {
    const { url, secretKey } = backend.address;
    const response = await fetch(`${url}/storage/v1/object/vault/${encodeURIComponent(name)}`, {
      method: 'POST',
      headers: { apikey: secretKey, 'content-type': 'text/plain' },
      body: 'x',
    });
    expect(await response.json()).toMatchObject({ code: 'InvalidKey' });
  },
);

test("a signed link opens only its own object, expires, and can't be used to sign in", async () => {
  const name = await uploadNote();
  await vault(ana).copy(name, `${ana.id}/notes/other.txt`);
  const link = (await vault(ana).createSignedUrl(name, 60)).data?.signedUrl ?? '';
  const token = new URL(link).searchParams.get('token') ?? '';

  expect(await textAt(link)).toBe('0123456789');
  expect(await textAt(link.replace('my%20note', 'other'))).toContain('Invalid signature');
  expect(await textAt(link.replace(token, ana.session.access_token))).toContain('Invalid JWT');
  expect((await backend.guest().auth.getUser(token)).error?.code).toBe('bad_jwt');

  const brief = (await vault(ana).createSignedUrl(name, 1)).data?.signedUrl;
  await eventually(async () => expect(await textAt(brief)).toContain('JWT expired'));
});

test.each([
  ['bytes=2-4', 206, 'bytes 2-4/10', '234'],
  ['bytes=7-', 206, 'bytes 7-9/10', '789'],
  ['bytes=-2', 206, 'bytes 8-9/10', '89'],
  ['bytes=10-', 400, null, expect.stringContaining('InvalidRange')],
])('a request for the range %s gets status %i', async (range, status, contentRange, text) => {
  const { data } = await vault(ana).createSignedUrl(await uploadNote(), 60);
  const response = await fetch(data?.signedUrl ?? '', { headers: { range } });
  expect([response.status, response.headers.get('content-range'), await response.text()]).toEqual([
    status,
    contentRange,
    text,
  ]);
});

test('a public image is resized as its address asks, and a signed one only as its token says', async () => {
  const gallery = ana.client.storage.from('gallery');
  const name = `${ana.id}/wide.png`;
  const image = sharp({ create: { width: 400, height: 200, channels: 3, background: 'teal' } });
  await gallery.upload(name, await image.png().toBuffer(), { contentType: 'image/png' });
  const measure = async (url = '', accept = '*/*') =>
    sharp(Buffer.from(await (await fetch(url, { headers: { accept } })).arrayBuffer())).metadata();

  const narrow = gallery.getPublicUrl(name, { transform: { width: 100 } }).data.publicUrl;
  const square = await gallery.createSignedUrl(name, 60, { transform: { width: 50, height: 50 } });
  const whole = (await gallery.createSignedUrl(name, 60)).data?.signedUrl.replace(
    '/object/',
    '/render/image/',
  );

  expect(await measure(narrow)).toMatchObject({ width: 100, height: 50, format: 'png' });
  expect(await measure(narrow, 'image/webp,*/*')).toMatchObject({ format: 'webp' });
  expect(await measure(square.data?.signedUrl)).toMatchObject({ width: 50, height: 50 });
  expect(await measure(`${whole}&width=100`)).toMatchObject({ width: 400 });
});
