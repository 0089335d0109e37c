import { create } from 'zustand';

import type { EntityIdentity } from '@/domain/professional/professionalIdentities';

export const PERSON_IDENTITY_KEY = 'person';

type PersonIdentity = { kind: 'person'; key: typeof PERSON_IDENTITY_KEY; label: string };
export type ActingIdentity = PersonIdentity | EntityIdentity;

type ActingIdentityStore = {
  availableIdentities: [PersonIdentity, ...EntityIdentity[]];
  /** False until it was found out whether there are others than the person. */
  areKnown: boolean;
  activeKey: string;
  setAvailableIdentities: (identities: readonly EntityIdentity[], personLabel?: string | null) => void;
  setActiveKey: (key: string) => void;
  reset: () => void;
};

/** In whose name the member acts: their own, or that of an entity they manage. */
export const useActingIdentityStore = create<ActingIdentityStore>((set, get, store) => ({
  availableIdentities: [{ kind: 'person', key: PERSON_IDENTITY_KEY, label: 'Me' }],
  areKnown: false,
  activeKey: PERSON_IDENTITY_KEY,

  setAvailableIdentities(identities, personLabel) {
    const { availableIdentities, activeKey } = get();
    const [person] = availableIdentities;
    set({
      availableIdentities: [{ ...person, label: personLabel?.trim() || person.label }, ...identities],
      areKnown: true,
      activeKey: identities.some(({ key }) => key === activeKey) ? activeKey : PERSON_IDENTITY_KEY,
    });
  },

  setActiveKey(activeKey) {
    if (get().availableIdentities.some(({ key }) => key === activeKey)) set({ activeKey });
  },

  reset: () => set(store.getInitialState()),
}));

export function useActiveIdentity(): ActingIdentity {
  return useActingIdentityStore(
    ({ availableIdentities, activeKey }) =>
      availableIdentities.find(({ key }) => key === activeKey) ?? availableIdentities[0],
  );
}
