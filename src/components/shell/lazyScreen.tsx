import {
  type ComponentType,
  createElement,
  type ReactNode,
  useDeferredValue,
  useEffect,
  useState,
  useSyncExternalStore,
} from 'react';

import { Screen } from '@design/layout/Screen';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { ResourceNotFoundState } from '@/components/states/ResourceNotFoundState';
import { createEmitter } from '@/core/async/emitter';
import { subscribeToRetryTimes } from '@/core/realtime/reconnection';
import { loadScript } from '@/platform/app/scriptLoading';

function WaitingScreen() {
  return (
    <Screen scroll={false}>
      <LoadingState variant="spinner" />
    </Screen>
  );
}

function ScreenWithoutConnection({ onRetry }: { onRetry: () => void }) {
  const { t } = useAppTranslation();
  return (
    <ResourceNotFoundState
      icon="cloud-offline-outline"
      title={t('errors.noConnectionTitle')}
      message={t('errors.noConnectionHint')}
      homeLabel={t('common.tryAgain')}
      onHome={onRetry}
      showBackWhenPossible
      testID="screen-without-connection"
    />
  );
}

/**
 * For the screens of tabs. Shows a waiting screen at once, and draws the tab's screen after that, because a slow phone
 * needs a second or more for it.
 */
export function afterTabChange(Tab: ComponentType) {
  return function TabScreen() {
    return useDeferredValue(true, false) ? <Tab /> : <WaitingScreen />;
  };
}

/** Whether the browser could not fetch the script. Any other error was thrown by the script itself. */
const isUnreachable = (error: unknown) => error instanceof Error && error.name === 'AsyncRequireError';

/** A group of screens, which a browser loads as one script. */
function lazyGroup<Screens extends object>(fetchScreens: () => Promise<Screens>) {
  let loaded: Screens | undefined;
  const arrivals = createEmitter();

  async function load(): Promise<Screens> {
    loaded = await loadScript(fetchScreens);
    arrivals.emit();
    return loaded;
  }

  // Don't use React's `lazy` here. It never retries after a failure, and it shows its fallback even if the script is
  // loaded.
  function useScreens() {
    const [screens, setScreens] = useState(loaded);
    const [failure, setFailure] = useState<{ error: unknown }>();
    const retry = () => setFailure(undefined);

    useEffect(() => {
      if (screens) return undefined;
      if (failure) return subscribeToRetryTimes(retry);
      load().then(setScreens, (error: unknown) => setFailure({ error }));
      return undefined;
    }, [screens, failure]);

    if (failure && !isUnreachable(failure.error)) throw failure.error;
    return { screens, retry: failure && retry };
  }

  function lazyScreen<Props extends object>(
    pick: (screens: Screens) => ComponentType<Props>,
    waiting: ReactNode = <WaitingScreen />,
  ) {
    return function LazyScreen(props: Props) {
      const { screens, retry } = useScreens();
      if (screens) return createElement(pick(screens), props);
      return retry && waiting ? <ScreenWithoutConnection onRetry={retry} /> : waiting;
    };
  }

  /**
   * Returns a component for a part that can wait. It never loads the group itself, but appears once the group has been
   * loaded for another reason.
   */
  function lazyCompanion<Props extends object>(pick: (screens: Screens) => ComponentType<Props>) {
    return function LazyCompanion(props: Props) {
      const screens = useSyncExternalStore(arrivals.subscribe, () => loaded);
      return screens ? createElement(pick(screens), props) : null;
    };
  }

  return { load, lazyScreen, lazyCompanion };
}

export const {
  load: loadLaterScreens,
  lazyScreen,
  lazyCompanion,
} = lazyGroup(() => import('./laterScreens'));

/** The build puts code that several groups share into the first group's script, so that script must be loaded first. */
function groupAfterFirst<Screens extends object>(fetchScreens: () => Promise<Screens>) {
  return lazyGroup(() => loadLaterScreens().then(fetchScreens));
}

export const { lazyScreen: lazyCreateScreen } = groupAfterFirst(() => import('./createScreens'));
export const { lazyScreen: lazyViewerScreen } = groupAfterFirst(() => import('./viewerScreens'));
export const { lazyScreen: lazyMessageScreen } = groupAfterFirst(() => import('./messageScreens'));
export const { lazyScreen: lazyNotificationScreen } = groupAfterFirst(() => import('./notificationScreens'));
export const { lazyScreen: lazyCuratedScreen } = groupAfterFirst(() => import('./curatedScreens'));
export const { lazyScreen: lazyEntityScreen } = groupAfterFirst(() => import('./entityScreens'));
export const { lazyScreen: lazyProfessionalScreen } = groupAfterFirst(() => import('./professionalScreens'));
export const { lazyScreen: lazySportsScreen } = groupAfterFirst(() => import('./sportsScreens'));
export const { lazyScreen: lazyWorldCupScreen } = groupAfterFirst(() => import('./worldCupScreens'));
export const { lazyScreen: lazySettingsScreen } = groupAfterFirst(() => import('./settingsScreens'));
export const { lazyScreen: lazyProfileScreen } = groupAfterFirst(() => import('./profileScreens'));
