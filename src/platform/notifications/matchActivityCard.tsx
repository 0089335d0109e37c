import { HStack, Spacer, Text, VStack } from '@expo/ui/swift-ui';
import { font, opacity, padding } from '@expo/ui/swift-ui/modifiers';
import { createLiveActivity } from 'expo-widgets';

import type { MatchActivityContent } from './matchActivityTypes';

/** Runs in the widget extension, where nothing of the app is in reach: all it shows comes in `match`. */
function MatchActivityCard(match: MatchActivityContent) {
  'widget';
  const isScored = !match.isStale && ['live', 'halftime', 'suspended', 'final'].includes(match.status);
  const score = isScored ? `${match.homeScore} – ${match.awayScore}` : '–';
  const statusLine = [match.statusLabel, match.period, match.clock].filter(Boolean).join(' · ');
  const strong = [font({ size: 17, weight: 'bold' })];
  const quiet = [font({ size: 13 }), opacity(0.7)];

  return {
    banner: (
      <VStack spacing={8} modifiers={[padding({ all: 16 })]}>
        <Text modifiers={quiet}>{[match.stage, match.venue].filter(Boolean).join(' · ')}</Text>
        <HStack>
          <Text modifiers={strong}>{match.homeTeamName}</Text>
          <Spacer />
          <Text modifiers={strong}>{score}</Text>
          <Spacer />
          <Text modifiers={strong}>{match.awayTeamName}</Text>
        </HStack>
        <Text modifiers={quiet}>{statusLine}</Text>
      </VStack>
    ),
    compactLeading: <Text>{match.homeTeamAbbreviation}</Text>,
    compactTrailing: <Text>{match.awayTeamAbbreviation}</Text>,
    minimal: <Text>{score}</Text>,
    expandedLeading: <Text modifiers={strong}>{match.homeTeamAbbreviation}</Text>,
    expandedCenter: <Text modifiers={strong}>{score}</Text>,
    expandedTrailing: <Text modifiers={strong}>{match.awayTeamAbbreviation}</Text>,
    expandedBottom: <Text modifiers={quiet}>{statusLine}</Text>,
  };
}

export const matchActivityCard = createLiveActivity('MatchActivity', MatchActivityCard);
