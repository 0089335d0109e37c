import { isSeenWhole } from '../common/covers';
import { overlaps } from '../common/overlaps';

/**
 * Hides each marker that the map's edge or one of the app's controls would cut into, and each name that one of these, a
 * marker in front of it or that marker's name would.
 */
export function declutter(): void {
  // Everything is measured before anything is changed, so that the page is laid out once.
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
