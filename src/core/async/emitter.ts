export type Emitter<T> = {
  emit: (value: T) => void;
  subscribe: (listener: (value: T) => void) => () => void;
};

/** With `onListenerError`, an error in one listener doesn't stop the others. */
export function createEmitter<T = void>(onListenerError?: (error: unknown) => void): Emitter<T> {
  const listeners = new Set<(value: T) => void>();

  return {
    emit(value) {
      // Copy the listeners, because a listener may subscribe another one.
      for (const listener of Array.from(listeners)) {
        try {
          listener(value);
        } catch (error) {
          if (!onListenerError) throw error;
          onListenerError(error);
        }
      }
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}
