import { toPlatformFont } from '@design/tokens/typography';

import { resolveCreateTitleTextStyle } from '@/domain/create/titleStyles';

/** The style that the host chose for the event's title. */
export function buildTitleTextStyle(...choice: Parameters<typeof resolveCreateTitleTextStyle>) {
  const style = resolveCreateTitleTextStyle(...choice);
  return { ...style, fontFamily: toPlatformFont(style.fontFamily) };
}
