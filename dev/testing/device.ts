import type { AppConfig, PlatformName } from '@/platform/app/appInfo';
import type { AppStateName } from '@/platform/app/appState';
import type { BiometricType } from '@/platform/identity/biometrics';
import type { AnalyticsProperties } from '@/platform/network/analytics';
import type { NetworkSnapshot } from '@/platform/network/reachability';
import type { PushTap } from '@/platform/notifications/pushNotifications';

type Interception = { fragment: string; handle: (send: () => Promise<Response>) => Promise<Response> };

/** Of a browser. All of them share what the device keeps. */
export type Tab = {
  isClosed: boolean;
  work: Set<string>;
  listeners: ((topic: string, message: unknown) => void)[];
};

/** What the fakes in `fakes/` read and write. Tests arrange it and inspect it. */
class FakeDevice {
  storage = new Map<string, string>();
  /** How much text it holds before it refuses more. At 0 it refuses every change. */
  storageLimit = Infinity;
  secureStorage = new Map<string, string>();
  analyticsEvents: { name: string; properties: AnalyticsProperties }[] = [];
  platform: PlatformName = 'ios';
  appConfig: AppConfig = { version: '1.0.0' };
  appState: AppStateName = 'active';
  isOnline = true;
  languageTags = ['en-US'];
  /** The enrolled sensors, and the error with which their prompt fails, if it does. */
  biometrics: { types: BiometricType[]; error?: string } = { types: [] };
  /** The still pictures that it makes of any video. */
  videoFrames: string[] = [];
  /** What the backend client has asked for, as "POST /rest/v1/profiles?select=id". */
  requests: string[] = [];
  responses: Promise<Response>[] = [];
  interceptions: Interception[] = [];
  appStateListeners = new Set<(state: AppStateName, previous: AppStateName) => void>();
  networkListeners = new Set<(snapshot: NetworkSnapshot) => void>();
  push = {
    permission: 'undetermined',
    /** The member’s answer to the system's dialog. */
    answerDialog: () => 'granted',
    token: 'ExponentPushToken[device]',
    /** The notifications that the app showed by itself. */
    shown: [] as { title: string; body: string; data: Record<string, string> }[],
    tapListeners: new Set<(tap: PushTap) => void>(),
  };
  launchUrl: string | null = null;
  tabs: Tab[] = [];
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

  /** Steps into the next matching request: to act while it is under way, or to lose it or its answer. */
  interceptNextRequest(fragment: string, handle: Interception['handle']): void {
    this.interceptions.push({ fragment, handle });
  }

  /** The backend does what the next matching requests ask, and the app never hears of it. */
  loseReplies(fragment: string, count: number): void {
    const lose = async (send: () => Promise<Response>) => {
      await send();
      throw new TypeError('Failed to fetch');
    };
    for (let lost = 0; lost < count; lost += 1) this.interceptNextRequest(fragment, lose);
  }

  /** Modules imported from now on start afresh, over the same storage, while those before them go on. */
  openTab(): void {
    jest.resetModules();
  }

  /** Ends the app's process: storage stays, and modules imported from now on start afresh. */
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

// Global, because the device outlives the app's modules when a test restarts the app.
export const device = (globalThis.fakeDevice ??= new FakeDevice());
