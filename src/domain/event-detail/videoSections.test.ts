import { buildVideoMoment } from '@dev/testing/fixtures/videoMoments';

import { buildEventVideoSections } from './videoSections';

const plain = buildVideoMoment({ id: 'plain' });
const fan = buildVideoMoment({ id: 'fan', isUserGenerated: true, canEmbed: true });
const official = buildVideoMoment({ id: 'official', isOfficial: true, provider: 'youtube', canEmbed: true });

test.each([
  [[plain, fan, official], { official_highlights: [official], fan_reactions_near_you: [fan] }],
  [[plain, { ...official, canEmbed: false }], { trending_clips: [plain] }],
  [[], {}],
])('an event shows official and fan videos, or else its other videos (%#)', (moments, rails) => {
  const sections = buildEventVideoSections(moments);
  expect(Object.fromEntries(sections.map((section) => [section.id, section.moments]))).toEqual(rails);
});
