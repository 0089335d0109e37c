import { isSeenWhole } from '../common/covers';
import { overlaps } from '../common/overlaps';

/**
 * Hides markers that overlap the edge of the map or one of the app's controls. Also hides names that overlap the edge,
 * a control, a marker in front of them or the name of such a marker.
 */
export function declutter(): void {
  // Measure everything before changing anything, so that the browser computes the layout only once.
  const frontFirst = Array.from(document.querySelectorAll<HTMLElement>('.marker'))
    .sort((a, b) => Number(b.style.zIndex) - Number(a.style.zIndex))
    .map((marker) => {
      const name = marker.querySelector<HTMLElement>('.bubble-name, .pin-label');
      const core = marker.querySelector('.bubble-core, .pin-core') ?? marker;
      return { marker, name, nameBox: name?.getBoundingClientRect(), coreBox: core.getBoundingClientRect() };
    });

  const taken: DOMRect[] = [];
  for (const { marker, name, nameBox, coreBox } of frontFirst) {
    const isCut = !isSeenWhole(coreBox);
    marker.classList.toggle('cut', isCut);
    if (isCut) continue;

    if (name && nameBox) {
      const isNameCut = !isSeenWhole(nameBox) || taken.some((box) => overlaps(box, nameBox));
      name.style.visibility = isNameCut ? 'hidden' : '';
      if (!isNameCut) taken.push(nameBox);
    }
    taken.push(coreBox);
  }
}
