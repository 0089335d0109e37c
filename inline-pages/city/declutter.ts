import { overlaps } from '../common/overlaps';

/** Hides each name that a marker in front of it, or that marker's name, would cut into. */
export function hideCoveredNames(): void {
  // Everything is measured before anything is changed, so that the page is laid out once.
  const frontFirst = Array.from(document.querySelectorAll<HTMLElement>('.marker'))
    .sort((a, b) => Number(b.style.zIndex) - Number(a.style.zIndex))
    .map((marker) => {
      const name = marker.querySelector<HTMLElement>('.bubble-name, .pin-label');
      const core = marker.querySelector('.bubble-core, .pin-core') ?? marker;
      return { name, nameBox: name?.getBoundingClientRect(), coreBox: core.getBoundingClientRect() };
    });

  const taken: DOMRect[] = [];
  for (const { name, nameBox, coreBox } of frontFirst) {
    if (name && nameBox) {
      const isCovered = taken.some((box) => overlaps(box, nameBox));
      name.style.visibility = isCovered ? 'hidden' : '';
      if (!isCovered) taken.push(nameBox);
    }
    taken.push(coreBox);
  }
}
