import { create } from 'zustand';

import type { EntityIdentity } from '@/domain/professional/professionalIdentities';

export const PERSON_IDENTITY_KEY = 'person';

type PersonIdentity = { kind: 'person'; key: typeof PERSON_IDENTITY_KEY; label: string };
export type ActingIdentity = PersonIdentity | EntityIdentity;

type ActingIdentityStore = {
  availableIdentities: [PersonIdentity, ...EntityIdentity[]];
  /** False until the app has checked whether the member manages any entities. */
  areKnown: boolean;
  activeKey: string;
  setAvailableIdentities: (identities: readonly EntityIdentity[], personLabel?: string | null) => void;
  setActiveKey: (key: string) => void;
  reset: () => void;
};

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

const selectActiveIdentity = ({ availableIdentities, activeKey }: ActingIdentityStore): ActingIdentity =>
  availableIdentities.find(({ key }) => key === activeKey) ?? availableIdentities[0];

export const readActiveIdentity = () => selectActiveIdentity(useActingIdentityStore.getState());
export const useActiveIdentity = () => useActingIdentityStore(selectActiveIdentity);
