/*
 * Renders a card's title and, unless it is empty, a location line of at most two lines.
 */
import { Text, type TextProps } from '@design/text/Text';

interface PulseCardHeadingProps {
  title: string;
  titleProps?: Pick<TextProps, 'variant' | 'numberOfLines'>;
  locationLine: string;
}

/**
 * A caller's titleProps replace this object and aren't merged with it.
 */
const TITLE = { variant: 'action', numberOfLines: 2 } as const;

export function PulseCardHeading({ title, titleProps = TITLE, locationLine }: PulseCardHeadingProps) {
  return (
    <>
      <Text {...titleProps}>{title}</Text>
      {locationLine ? (
        <Text variant="supporting" color="v3TextSecondary" numberOfLines={2}>
          {locationLine}
        </Text>
      ) : null}
    </>
  );
}
