import { Hono, type Context } from 'hono';
import { z } from 'zod';

import { identifyCaller } from '../gateway/callers';
import { asRefusal, parseInput, readBody, Refusal } from '../gateway/refusal';
import type { Services } from '../gateway/services';
import { resizeImage, transformShape, type Transform } from './imageResizing';
import { objectResponse } from './objectResponse';
import {
  type Caller,
  createObjectStore,
  objectNotFound,
  type ObjectContent,
  type ObjectKey,
  type StoredObject,
} from './objectStore';
import { signLink, verifyLink } from './signedLinks';

const KEY = ':bucket/:name{.+}';
const asServer = (operation: string): Caller => ({ claims: { role: 'service_role' }, operation });

const signShape = z.object({ expiresIn: z.number().int().positive(), transform: transformShape.optional() });
const copyShape = z.object({
  bucketId: z.string(),
  sourceKey: z.string(),
  destinationBucket: z.string().optional(),
  destinationKey: z.string(),
});
const listShape = z.object({
  prefix: z.string().default(''),
  search: z.string().default(''),
  limit: z.number().int().min(1).max(1500).default(100),
  offset: z.number().int().min(0).default(0),
  sortBy: z
    .object({
      column: z.enum(['name', 'updated_at', 'created_at', 'last_accessed_at']),
      order: z.enum(['asc', 'desc']).default('asc'),
    })
    .default({ column: 'name', order: 'asc' }),
});
const removalShape = z.object({ prefixes: z.array(z.string()).min(1).max(1000) });

const keyOf = (c: Context): ObjectKey =>
  parseInput(z.object({ bucket: z.string(), name: z.string() }), c.req.param());

/** The client sends a Blob as a form, and any other body unchanged. */
async function readUpload(c: Context): Promise<ObjectContent> {
  const type = c.req.header('content-type') ?? 'application/octet-stream';
  if (!type.startsWith('multipart/form-data')) {
    const cacheControl = c.req.header('cache-control') ?? 'no-cache';
    return { bytes: new Uint8Array(await c.req.arrayBuffer()), type, cacheControl };
  }
  const form = await c.req.parseBody().catch((): Record<string, unknown> => ({}));
  const file = Object.values(form).find((field) => field instanceof Blob);
  if (!file) throw new Refusal(400, 'InvalidRequest', 'No content provided');
  const cacheControl = `max-age=${Number(form.cacheControl) || 0}`;
  const [fileType = ''] = file.type.split(';');
  return { bytes: new Uint8Array(await file.arrayBuffer()), type: fileType, cacheControl };
}

export function createStorageRoutes(services: Services, directory: string) {
  const store = createObjectStore(services, directory);
  async function callerOf(c: Context, operation: string): Promise<Caller> {
    const claims = await identifyCaller(services, c).catch((error: Error) => {
      throw new Refusal(403, 'AccessDenied', error.message);
    });
    return { claims, operation };
  }

  /** The size of a picture with a signed link is in the link's token. A size in its address has no effect. */
  async function serve(c: Context, object: StoredObject, link?: { exp: number; transform?: Transform }) {
    const { eTag } = object.metadata;
    const expires = link && new Date(link.exp * 1000);
    const content = { ...(await store.read(object)), eTag, expires };
    if (!c.req.path.startsWith('/storage/v1/render/')) {
      const isKnown = c.req.header('if-none-match') === eTag;
      return isKnown ? c.body(null, 304) : objectResponse(content, c.req.header('range'));
    }

    const { resizing } = services.outages;
    if (resizing) throw new Refusal(resizing, 'FeatureNotEnabled', 'feature not enabled for this tenant');
    const transform = parseInput(transformShape, link ? (link.transform ?? {}) : c.req.query());
    return objectResponse({ ...content, ...(await resizeImage(content, transform, c.req.header('accept'))) });
  }

  async function upload(c: Context) {
    const key = keyOf(c);
    const isUpdate = c.req.method === 'PUT';
    const caller = await callerOf(c, isUpdate ? 'object.upload_update' : 'object.upload');
    const overwrite = isUpdate || c.req.header('x-upsert') === 'true';
    const id = await store.put(caller, key, () => readUpload(c), overwrite);
    return c.json({ Id: id, Key: `${key.bucket}/${key.name}` });
  }

  return new Hono()
    .on('GET', [`/object/public/${KEY}`, `/render/image/public/${KEY}`], async (c) => {
      const key = keyOf(c);
      if (!(await store.getBucket(key.bucket)).public) throw objectNotFound();
      return serve(c, await store.get(asServer('object.get_public'), key));
    })
    .on('GET', [`/object/sign/${KEY}`, `/render/image/sign/${KEY}`], async (c) => {
      const link = await verifyLink(services.keys, keyOf(c), c.req.query('token'));
      return serve(c, await store.get(asServer('object.get_signed'), keyOf(c)), link);
    })
    .get(`/object/info/${KEY}`, async (c) => {
      const object = await store.get(await callerOf(c, 'object.info_authenticated'), keyOf(c));
      return c.json({ ...object, size: object.metadata.size, content_type: object.metadata.mimetype });
    })
    .on(
      'GET',
      [`/object/authenticated/${KEY}`, `/render/image/authenticated/${KEY}`, `/object/${KEY}`],
      async (c) => {
        const key = keyOf(c);
        const caller = await callerOf(c, 'object.get_authenticated');
        const { public: isPublic } = await store.getBucket(key.bucket);
        return serve(c, await store.get(isPublic ? asServer(caller.operation) : caller, key));
      },
    )
    .post('/object/sign/:bucket', async (c) => {
      const bucket = c.req.param('bucket');
      const { paths, expiresIn } = await readBody(c, signShape.extend({ paths: z.array(z.string()) }));
      const visible = new Set(
        (await store.findAll(await callerOf(c, 'object.sign_many'), bucket, paths)).map(
          (object) => object.name,
        ),
      );
      const links = paths.map(async (path) =>
        visible.has(path)
          ? { path, error: null, signedURL: await signLink(services.keys, { bucket, name: path }, expiresIn) }
          : {
              path,
              error: 'Either the object does not exist or you do not have access to it',
              signedURL: null,
            },
      );
      return c.json(await Promise.all(links));
    })
    .post(`/object/sign/${KEY}`, async (c) => {
      const { expiresIn, transform } = await readBody(c, signShape);
      await store.get(await callerOf(c, 'object.sign'), keyOf(c));
      return c.json({ signedURL: await signLink(services.keys, keyOf(c), expiresIn, transform) });
    })
    .post('/object/list/:bucket', async (c) =>
      c.json(
        await store.list(
          await callerOf(c, 'object.list'),
          c.req.param('bucket'),
          await readBody(c, listShape),
        ),
      ),
    )
    .post('/object/copy', async (c) => {
      const caller = await callerOf(c, 'object.copy');
      const {
        bucketId,
        sourceKey,
        destinationBucket = bucketId,
        destinationKey,
      } = await readBody(c, copyShape);
      const source = await store.get(caller, { bucket: bucketId, name: sourceKey });
      const target = { bucket: destinationBucket, name: destinationKey };
      await store.put(caller, target, () => store.read(source), false);
      return c.json({ Key: `${destinationBucket}/${destinationKey}` });
    })
    .on(['POST', 'PUT'], `/object/${KEY}`, upload)
    .delete('/object/:bucket', async (c) => {
      const { prefixes } = await readBody(c, removalShape);
      return c.json(
        await store.remove(await callerOf(c, 'object.delete_many'), c.req.param('bucket'), prefixes),
      );
    })
    .onError((error, c) => {
      // Hosted storage answers every refusal with status 400, and gives the real status in the body.
      const { status, code, message } = asRefusal(error);
      return c.json({ statusCode: String(status), code, error: code, message }, status < 500 ? 400 : 500);
    });
}
