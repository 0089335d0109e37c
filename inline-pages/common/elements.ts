/** Children that are texts are set as text, never as markup. Absent ones are skipped. */
export function element(
  className: string,
  ...children: (Node | string | false | null | undefined)[]
): HTMLElement {
  const node = Object.assign(document.createElement('span'), { className });
  node.append(...children.flatMap((child) => child || []));
  return node;
}
