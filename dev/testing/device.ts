import { createKeyedQueue } from '@/core/async/queue';
import type { AppConfig, PlatformName } from '@/platform/app/appInfo';
import type { AppStateName } from '@/platform/app/appState';
import type { BiometricType } from '@/platform/identity/biometrics';
import type { AnalyticsProperties } from '@/platform/network/analytics';
import type { NetworkSnapshot } from '@/platform/network/reachability';
import type { PushTap } from '@/platform/notifications/pushNotifications';

type Interception = { fragment: string; handle: (send: () => Promise<Response>) => Promise<Response> };

/** All tabs share the device's storage. */
export type Tab = {
  isClosed: boolean;
  work: Set<string>;
  listeners: ((topic: string, message: unknown) => void)[];
};

/** The state that the fakes in `fakes/` read and write. */
class FakeDevice {
  storage = new Map<string, string>();
  /** The maximum length of all stored keys and values together. At 0, `setItem` and `removeItem` always fail. */
  storageLimit = Infinity;
  secureStorage = new Map<string, string>();
  analyticsEvents: { name: string; properties: AnalyticsProperties }[] = [];
  platform: PlatformName = 'ios';
  appConfig: AppConfig = { version: '1.0.0' };
  appState: AppStateName = 'active';
  isOnline = true;
  languageTags = ['en-US'];
  biometrics: { types: BiometricType[]; error?: string } = { types: [] };
  videoFrames: string[] = [];
  /** The requests of the backend client, such as "POST /rest/v1/profiles?select=id". */
  requests: string[] = [];
  responses: Promise<Response>[] = [];
  interceptions: Interception[] = [];
  appStateListeners = new Set<(state: AppStateName, previous: AppStateName) => void>();
  networkListeners = new Set<(snapshot: NetworkSnapshot) => void>();
  push = {
    permission: 'undetermined',
    answerDialog: () => 'granted',
    token: 'ExponentPushToken[device]',
    shown: [] as { title: string; body: string; data: Record<string, string> }[],
    tapListeners: new Set<(tap: PushTap) => void>(),
  };
  launchUrl: string | null = null;
  tabs: Tab[] = [];
  tabLocks = createKeyedQueue();
  linkListeners = new Set<(url: string) => void>();

  get network(): NetworkSnapshot {
    return { isConnected: this.isOnline, isInternetReachable: this.isOnline };
  }

  setAppState(state: AppStateName): void {
    const previous = this.appState;
    this.appState = state;
    for (const listener of Array.from(this.appStateListeners)) listener(state, previous);
  }

  setOnline(isOnline: boolean): void {
    this.isOnline = isOnline;
    for (const listener of Array.from(this.networkListeners)) listener(this.network);
  }

  countRequests(fragment: string): number {
    return this.requests.filter((request) => request.includes(fragment)).length;
  }

  interceptNextRequest(fragment: string, handle: Interception['handle']): void {
    this.interceptions.push({ fragment, handle });
  }

  loseReplies(fragment: string, count: number): void {
    const lose = async (send: () => Promise<Response>) => {
      await send();
      throw new TypeError('Failed to fetch');
    };
    for (let lost = 0; lost < count; lost += 1) this.interceptNextRequest(fragment, lose);
  }

  /**
   * After this call, importing a module loads a new copy of it, which shares the device's storage. The earlier copies
   * keep running.
   */
  openTab(): void {
    jest.resetModules();
  }

  restartApp(): void {
    this.tabs = [];
    this.appStateListeners.clear();
    this.networkListeners.clear();
    this.linkListeners.clear();
    this.push.tapListeners.clear();
    jest.resetModules();
  }
}

declare global {
  var fakeDevice: FakeDevice | undefined;
}

// Global, because the device must survive when a test restarts the app and replaces its modules.
export const device = (globalThis.fakeDevice ??= new FakeDevice());
