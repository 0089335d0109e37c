import { getSupabaseSafe } from '@/core/backend/client';
import { getAuthSession, subscribeToAccountChange } from '@/core/session/sessionStore';
import { captureError } from '@/core/telemetry/captureError';
import { sortByDescending, unique } from '@/core/values/lists';
import { SCENE_DEMAND_SIGNAL_THRESHOLD } from '@/domain/search/scene/interestRising';
import type { SceneSearchIntentFamily } from '@/domain/search/scene/sceneSearchIntent';

// How many members are searching for the same thing, as counted by the backend.

export type SceneDemand = {
  cityKey: string | null;
  intentFamily: SceneSearchIntentFamily;
  teamKeys: readonly string[];
};

const FEATURE = 'search_interest_signals';
const PERSIST_COOLDOWN_MS = 30_000;
const REFRESH_COOLDOWN_MS = 15_000;
const WINDOW_MINUTES = 120;

const counts = new Map<string, number>();
const lastCalls = new Map<string, number>();

const teamTopic = (code: string) => `team:${code.toUpperCase()}`;
const countKey = (cityKey: string | null, topic: string) => `${cityKey ?? 'global'}::${topic}`;

function mayCall(key: string, cooldownMs: number): boolean {
  const now = Date.now();
  if (now - (lastCalls.get(key) ?? -Infinity) < cooldownMs) return false;
  lastCalls.set(key, now);
  return true;
}

export function resetSceneDemandSignals(): void {
  counts.clear();
  lastCalls.clear();
}
subscribeToAccountChange(resetSceneDemandSignals);

export function resolveSceneDemandTopicKeys({
  intentFamily,
  teamKeys,
}: Omit<SceneDemand, 'cityKey'>): string[] {
  return [intentFamily, ...unique(teamKeys.map(teamTopic))];
}

export function getSceneDemandSignalCount({ cityKey, intentFamily, teamKeys }: SceneDemand): number {
  const countOf = (topic: string) => counts.get(countKey(cityKey, topic)) ?? 0;
  return (teamKeys[0] && countOf(teamTopic(teamKeys[0]))) || countOf(intentFamily);
}

export async function persistSceneDemandSignal(demand: SceneDemand): Promise<void> {
  const client = getSupabaseSafe();
  const { userId } = getAuthSession();
  const topics = resolveSceneDemandTopicKeys(demand);
  const cityKey = demand.cityKey ?? 'global';
  if (!client || !userId) return;
  if (!mayCall(`persist:${cityKey}:${[...topics].sort().join('|')}`, PERSIST_COOLDOWN_MS)) return;

  const { error } = await client
    .from('search_interest_signals')
    .insert(topics.map((topic_key) => ({ topic_key, city_key: cityKey, user_id: userId })));
  if (error)
    captureError(new Error(`search_interest_signals insert failed: ${error.message}`), { feature: FEATURE });
}

async function fetchDemandCount(topic: string, cityKey: string | null): Promise<number | null> {
  const response = await getSupabaseSafe()?.rpc('get_team_intent_heatmap', {
    p_topic_key: topic,
    p_city_key: cityKey ?? 'global',
    p_window_minutes: WINDOW_MINUTES,
  });
  return response?.data ?? null;
}

export async function refreshSceneDemandSignalFromBackend(demand: SceneDemand): Promise<void> {
  const { cityKey, intentFamily, teamKeys } = demand;
  const topic = teamKeys[0] ? teamTopic(teamKeys[0]) : intentFamily;
  const key = countKey(cityKey, topic);
  if (!mayCall(`refresh:${key}`, REFRESH_COOLDOWN_MS)) return;

  const count = await fetchDemandCount(topic, cityKey);
  if (count !== null) counts.set(key, count);
}

export async function fetchHotTeamCodes(cityKey: string, teamCodes: readonly string[]): Promise<string[]> {
  const teams = await Promise.all(
    unique(teamCodes).map(async (code) => ({
      code,
      count: (await fetchDemandCount(teamTopic(code), cityKey)) ?? 0,
    })),
  );
  const hot = teams.filter(({ count }) => count >= SCENE_DEMAND_SIGNAL_THRESHOLD);
  return sortByDescending(hot, ({ count }) => count).map(({ code }) => code);
}
