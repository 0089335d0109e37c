type PublishSingleFlight = {
  readonly inFlight: boolean;
  /** Starts the task and answers true; while another runs, it does nothing and answers false. */
  run: (task: () => Promise<unknown>, onFailure: (error: unknown) => void) => boolean;
};

/** Keeps a second press of a publish button from starting a second publish. A screen makes one for its lifetime. */
export function createPublishSingleFlight(): PublishSingleFlight {
  let inFlight = false;
  return {
    get inFlight() {
      return inFlight;
    },
    run(task, onFailure) {
      if (inFlight) return false;
      inFlight = true;
      void Promise.resolve()
        .then(task)
        .catch(onFailure)
        .finally(() => (inFlight = false));
      return true;
    },
  };
}
