import { Hono, type Context } from 'hono';
import { z } from 'zod';

import { identifyCaller } from '../gateway/callers';
import { asRefusal, parseInput, readBody, Refusal } from '../gateway/refusal';
import type { Services } from '../gateway/services';
import { resizeImage, transformShape, type Transform } from './imageResizing';
import { objectResponse } from './objectResponse';
import {
  createObjectStore,
  objectNotFound,
  type ObjectContent,
  type ObjectKey,
  type StoredObject,
} from './objectStore';
import { signLink, verifyLink } from './signedLinks';

const KEY = ':bucket/:name{.+}';
const SERVER = { role: 'service_role' } as const;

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
});

const keyOf = (c: Context): ObjectKey =>
  parseInput(z.object({ bucket: z.string(), name: z.string() }), c.req.param());

function requestedTransform(c: Context): Transform | undefined {
  return c.req.path.startsWith('/storage/v1/render/') ? parseInput(transformShape, c.req.query()) : undefined;
}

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
  return { bytes: new Uint8Array(await file.arrayBuffer()), type: file.type, cacheControl };
}

export function createStorageRoutes(services: Services, directory: string) {
  const store = createObjectStore(services, directory);
  const callerOf = (c: Context) => identifyCaller(services, c);

  async function serve(c: Context, object: StoredObject, transform = requestedTransform(c)) {
    const { resizing } = services.outages;
    if (transform && resizing)
      throw new Refusal(resizing, 'FeatureNotEnabled', 'feature not enabled for this tenant');
    const content = await store.read(object);
    return objectResponse(transform ? await resizeImage(content, transform) : content, c.req.header('range'));
  }

  async function upload(c: Context) {
    const key = keyOf(c);
    const overwrite = c.req.method === 'PUT' || c.req.header('x-upsert') === 'true';
    const id = await store.put(await callerOf(c), key, await readUpload(c), overwrite);
    return c.json({ Id: id, Key: `${key.bucket}/${key.name}` });
  }

  return new Hono()
    .on('GET', [`/object/public/${KEY}`, `/render/image/public/${KEY}`], async (c) => {
      const key = keyOf(c);
      if (!(await store.getBucket(key.bucket)).public) throw objectNotFound();
      return serve(c, await store.get(SERVER, key));
    })
    .on('GET', [`/object/sign/${KEY}`, `/render/image/sign/${KEY}`], async (c) => {
      const { transform } = await verifyLink(services.keys, keyOf(c), c.req.query('token'));
      return serve(c, await store.get(SERVER, keyOf(c)), transform);
    })
    .get(`/object/info/${KEY}`, async (c) => {
      const object = await store.get(await callerOf(c), keyOf(c));
      return c.json({ ...object, size: object.metadata.size, content_type: object.metadata.mimetype });
    })
    .on(
      'GET',
      [`/object/authenticated/${KEY}`, `/render/image/authenticated/${KEY}`, `/object/${KEY}`],
      async (c) => {
        const key = keyOf(c);
        const caller = await callerOf(c);
        return serve(c, await store.get((await store.getBucket(key.bucket)).public ? SERVER : caller, key));
      },
    )
    .post('/object/sign/:bucket', async (c) => {
      const bucket = c.req.param('bucket');
      const { paths, expiresIn } = await readBody(c, signShape.extend({ paths: z.array(z.string()) }));
      const visible = new Set(
        (await store.findAll(await callerOf(c), bucket, paths)).map((object) => object.name),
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
      await store.get(await callerOf(c), keyOf(c));
      return c.json({ signedURL: await signLink(services.keys, keyOf(c), expiresIn, transform) });
    })
    .post('/object/list/:bucket', async (c) =>
      c.json(await store.list(await callerOf(c), c.req.param('bucket'), await readBody(c, listShape))),
    )
    .post('/object/copy', async (c) => {
      const caller = await callerOf(c);
      const {
        bucketId,
        sourceKey,
        destinationBucket = bucketId,
        destinationKey,
      } = await readBody(c, copyShape);
      const content = await store.read(await store.get(caller, { bucket: bucketId, name: sourceKey }));
      await store.put(caller, { bucket: destinationBucket, name: destinationKey }, content, false);
      return c.json({ Key: `${destinationBucket}/${destinationKey}` });
    })
    .on(['POST', 'PUT'], `/object/${KEY}`, upload)
    .delete('/object/:bucket', async (c) => {
      const { prefixes } = await readBody(c, z.object({ prefixes: z.array(z.string()) }));
      return c.json(await store.remove(await callerOf(c), c.req.param('bucket'), prefixes));
    })
    .onError((error, c) => {
      // Hosted storage answers every refusal with status 400, and gives the real status in the body.
      const { status, code, message } = asRefusal(error);
      return c.json({ statusCode: String(status), code, error: code, message }, status < 500 ? 400 : 500);
    });
}
