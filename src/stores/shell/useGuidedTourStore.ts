import { create } from 'zustand';

import { getGuidedTourStep, type TourAnchor, type TourTarget } from '@/domain/shell/guidedTour';

type TourRun = {
  active: boolean;
  ownerUserId: string | null;
  stepIndex: number;
  anchors: Partial<Record<TourTarget, TourAnchor>>;
  lastPress: { target: TourTarget; sequence: number } | null;
};

type GuidedTourStore = TourRun & {
  /** Increases with each press, so that a new press differs from an earlier one on the same control. */
  pressSequence: number;
  recordTargetPress: (target: TourTarget) => void;
  start: (ownerUserId: string) => void;
  stop: () => void;
  setStep: (index: number) => void;
  setAnchor: (target: TourTarget, anchor: TourAnchor | null) => void;
};

const IDLE: TourRun = { active: false, ownerUserId: null, stepIndex: 0, anchors: {}, lastPress: null };
const SIDES = ['x', 'y', 'width', 'height'] as const;

export function isCurrentTourTarget({ active, stepIndex }: TourRun, target: TourTarget | undefined): boolean {
  return active && getGuidedTourStep(stepIndex).target === target;
}

/** Ignores differences below one point. They are layout jitter, and must not re-render the card. */
function isSamePlace(a: TourAnchor | undefined, b: TourAnchor | null): boolean {
  return a && b ? SIDES.every((side) => Math.abs(a[side] - b[side]) < 1) : !a && !b;
}

function withoutAnchor(anchors: TourRun['anchors'], target: TourTarget): TourRun['anchors'] {
  const { [target]: _removed, ...others } = anchors;
  return others;
}

export const useGuidedTourStore = create<GuidedTourStore>((set, get) => ({
  ...IDLE,
  pressSequence: 0,

  recordTargetPress(target) {
    if (!isCurrentTourTarget(get(), target)) return;
    const sequence = get().pressSequence + 1;
    set({ pressSequence: sequence, lastPress: { target, sequence } });
  },

  start: (ownerUserId) => set({ ...IDLE, active: true, ownerUserId }),
  stop: () => set(IDLE),

  setStep(stepIndex) {
    if (stepIndex === get().stepIndex) return;
    const anchors = withoutAnchor(get().anchors, getGuidedTourStep(stepIndex).target);
    set({ stepIndex, lastPress: null, anchors });
  },

  setAnchor(target, anchor) {
    const { anchors } = get();
    if (isSamePlace(anchors[target], anchor)) return;
    set({ anchors: anchor ? { ...anchors, [target]: anchor } : withoutAnchor(anchors, target) });
  },
}));
