import type { AuthSettings } from './auth/authContext';

export type BackendOptions = Partial<AuthSettings> & {
  /**
   * The folder for data that survives restarts. Without it, the backend starts empty, and its data is deleted when it
   * stops.
   */
  dataDir?: string;
  /** By default, any free port. */
  port?: number;
  sampleData?: boolean;
  /** Whether jobs run on their schedule. Most tests leave this off, and run single jobs by name. */
  scheduledJobs?: boolean;
  /** Settings for server functions, in addition to `supabase/functions/.env`. */
  functionEnv?: Record<string, string>;
  /**
   * Runs server functions in Deno, like a hosted project. By default they run in Node, which starts faster and shows
   * their output.
   */
  functionsInDeno?: boolean;
  /** Replaces `supabase/functions`. */
  functionsDir?: string;
  /** Replaces `supabase/migrations`. */
  migrationsDir?: string;
};

/** Contains only plain data, so that it can be sent to another process. */
export type BackendAddress = {
  url: string;
  inboxUrl: string;
  reviewUrl: string;
  publishableKey: string;
  secretKey: string;
  /** Connects as `postgres`. Migrations run with this role, which bypasses row-level security. */
  databaseUrl: string;
};

export type RunningBackend = BackendAddress & { stop: () => Promise<void> };
