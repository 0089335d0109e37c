/** Text children are inserted as text, never as HTML. */
export function element(
  className: string,
  ...children: (Node | string | false | null | undefined)[]
): HTMLElement {
  const node = Object.assign(document.createElement('span'), { className });
  node.append(...children.flatMap((child) => child || []));
  return node;
}
