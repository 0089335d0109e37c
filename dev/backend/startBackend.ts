import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

import { mapProvider } from '@dev/map-provider/mapProvider';
import { videoProvider } from '@dev/video-provider/videoProvider';

import type { AuthSettings } from './auth/authContext';
import { createAuthRoutes } from './auth/authRoutes';
import { updateUserTable } from './auth/users';
import type { BackendAddress, BackendOptions, RunningBackend } from './backendOptions';
import { createDenoRuntime } from './functions/denoRuntime';
import { createFunctionRoutes } from './functions/functionRoutes';
import { createDevRoutes } from './gateway/devRoutes';
import { createGateway } from './gateway/gateway';
import { openHttpServer } from './gateway/httpServer';
import { loadOrCreateKeys } from './gateway/keys';
import type { Services } from './gateway/services';
import { createInbox } from './inbox/inbox';
import { createPushService } from './inbox/pushService';
import { startJobRunner } from './jobs/jobRunner';
import { startMediaRooms } from './media-rooms/startMediaRooms';
import type { LoginRole } from './postgres/cluster';
import { openPool, sqlOn } from './postgres/connections';
import { startDurableCluster } from './postgres/durableCluster';
import { followAddress } from './postgres/followAddress';
import { startThrowawayCluster } from './postgres/template';
import { FUNCTIONS_DIR } from './projectPaths';
import { startRealtime } from './realtime/startRealtime';
import { startPostgrest } from './rest/postgrest';
import { createRestRoutes } from './rest/restRoutes';
import type { SchemaError } from './rest/schemaErrors';
import { createStorageRoutes } from './storage/storageRoutes';
import { ticketingPartner } from './ticketing/ticketingPartner';

type OnStop = (cleanUp: () => unknown) => void;

function readAuthSettings(options: BackendOptions): AuthSettings {
  const googleClientId = process.env.EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID;
  const google = googleClientId
    ? {
        issuers: ['https://accounts.google.com', 'accounts.google.com'],
        clientIds: [googleClientId],
        keysUrl: 'https://www.googleapis.com/oauth2/v3/certs',
        skipsNonceCheck: true,
      }
    : undefined;
  return {
    appOrigins: (options.appOrigins ?? []).map((origin) => new URL(origin).origin),
    accessTokenSeconds: options.accessTokenSeconds ?? 3600,
    resendSeconds: options.resendSeconds ?? 60,
    identityProviders: options.identityProviders ?? { google },
  };
}

function createScratchFolder(onStop: OnStop): string {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'oravine-data-'));
  onStop(() => fs.rmSync(folder, { recursive: true, force: true }));
  return folder;
}

/** The first start waits until the sample data is loaded. Later starts refresh it in the background. */
async function provideSampleData(address: BackendAddress, sql: Services['sql'], onStop: OnStop) {
  // Members and events are loaded before posts. So once there are posts, the app has enough to show, even if an earlier
  // start was interrupted.
  const hasWorld = (await sql('select from public.pulse_posts limit 1')).length > 0;
  const loading = import('@dev/sample-data/runner/loadSampleData').then(({ loadSampleData }) =>
    loadSampleData(address),
  );
  if (!hasWorld) return loading;

  const refreshed = loading.catch((error: Error) => console.error(error.message));
  onStop(() => refreshed);
}

async function assemble(options: BackendOptions, onStop: OnStop): Promise<BackendAddress> {
  const http = await openHttpServer(options.port ?? 0);
  onStop(http.stop);

  const dataDir = options.dataDir ? path.resolve(options.dataDir) : createScratchFolder(onStop);
  const warnings: string[] = [];
  const onWarning = (warning: string) => {
    if (options.dataDir) console.warn(`The database warns: ${warning}`);
    warnings.push(warning);
  };
  const cluster = await (options.dataDir
    ? startDurableCluster(dataDir, options.migrationsDir, onWarning)
    : startThrowawayCluster(options.migrationsDir, onWarning));
  onStop(cluster.stop);
  const connectAs = (role: LoginRole) => {
    const pool = openPool(cluster.url(role));
    onStop(() => pool.end());
    return { pool, sql: sqlOn(pool) };
  };

  const keys = loadOrCreateKeys(path.join(dataDir, 'keys.json'));
  const postgrest = await startPostgrest(cluster, keys.signingSecret);
  onStop(postgrest.stop);

  const schemaErrors: SchemaError[] = [];
  const services: Services = {
    ...connectAs('supabase_admin'),
    url: http.url,
    keys,
    inbox: createInbox(),
    outages: {},
    reportSchemaError(error) {
      if (options.dataDir) console.warn(`${error.request} does not fit the schema: ${error.message}`);
      schemaErrors.push(error);
    },
  };
  if (options.dataDir) await followAddress(services.sql, dataDir, http.url);
  const auth = { ...services, ...connectAs('supabase_auth_admin'), settings: readAuthSettings(options) };
  await updateUserTable(auth.sql);
  const realtime = await startRealtime(services, http);
  onStop(realtime.stop);
  const mediaRooms = startMediaRooms(services, http);
  onStop(mediaRooms.stop);
  const jobs = await startJobRunner(services, connectAs('postgres').sql, {
    onSchedule: !!options.scheduledJobs,
  });
  onStop(jobs.stop);

  const deno = options.functionsInDeno ? createDenoRuntime(cluster.socketDir) : undefined;
  if (deno) onStop(deno.stop);

  const routes = {
    '/rest/v1': createRestRoutes(services, postgrest),
    '/auth/v1': createAuthRoutes(auth),
    '/storage/v1': createStorageRoutes(services, path.join(dataDir, 'objects')),
    '/realtime/v1': realtime.routes,
    '/map-provider': mapProvider,
    ...mediaRooms.routes,
    '/video-provider': videoProvider,
    '/ticketing-partner': ticketingPartner,
    '/push-service': createPushService(services.inbox),
    '/functions/v1': createFunctionRoutes(
      services,
      options.functionsDir ?? FUNCTIONS_DIR,
      options.functionEnv,
      deno,
    ),
  };
  http.serve(createGateway(routes, createDevRoutes(services, { schemaErrors, warnings }, jobs)));

  const address = {
    url: http.url,
    inboxUrl: `${http.url}/dev/inbox`,
    reviewUrl: `${http.url}/dev/review`,
    publishableKey: keys.publishableKey,
    secretKey: keys.secretKey,
    databaseUrl: cluster.url('postgres'),
  };
  if (options.sampleData) await provideSampleData(address, services.sql, onStop);
  return address;
}

/** Starts Postgres, PostgREST and the gateway. They also stop when this process ends, however it ends. */
export async function startBackend(options: BackendOptions = {}): Promise<RunningBackend> {
  const cleanUps: (() => unknown)[] = [];
  async function cleanUpAll() {
    for (const cleanUp of cleanUps.splice(0).reverse()) await cleanUp();
  }
  let stopped: Promise<void> | undefined;
  // Ctrl-C may call this several times. Each call waits until everything has stopped.
  const stop = () => (stopped ??= cleanUpAll());

  try {
    return { ...(await assemble(options, (cleanUp) => cleanUps.push(cleanUp))), stop };
  } catch (error) {
    await stop();
    throw error;
  }
}
