export type Emitter<T> = {
  emit: (value: T) => void;
  /** Answers the function that unsubscribes. */
  subscribe: (listener: (value: T) => void) => () => void;
};

/** With `onListenerError`, a listener that throws does not keep the value from the others. */
export function createEmitter<T = void>(onListenerError?: (error: unknown) => void): Emitter<T> {
  const listeners = new Set<(value: T) => void>();

  return {
    emit(value) {
      // A copy, since a listener may subscribe another.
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
