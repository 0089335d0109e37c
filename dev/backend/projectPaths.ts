import path from 'node:path';

export const PROJECT_ROOT = path.resolve(__dirname, '../..');
export const MIGRATIONS_DIR = path.join(PROJECT_ROOT, 'supabase/migrations');
export const FUNCTIONS_DIR = path.join(PROJECT_ROOT, 'supabase/functions');
export const PLATFORM_DIR = path.join(__dirname, 'platform');
