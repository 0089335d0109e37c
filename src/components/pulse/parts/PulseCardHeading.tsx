import { Text } from '@design/text/Text';

export function PulseCardHeading({ title, locationLine }: { title: string; locationLine: string }) {
  return (
    <>
      <Text variant="action" numberOfLines={2}>
        {title}
      </Text>
      {locationLine ? (
        <Text variant="supporting" color="v3TextSecondary" numberOfLines={2}>
          {locationLine}
        </Text>
      ) : null}
    </>
  );
}
