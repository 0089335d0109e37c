/*
 * Lists the poster templates and produces the cover fields of a draft from a template, from a file
 * or from the event as it was before editing. Each of the three functions returns the same six
 * fields, with undefined where a value doesn't apply. Spreading the result over a draft therefore
 * overwrites what the previous cover left in those fields.
 */
import { remoteFallbackMediaSource } from '@/domain/imagery/catalog/catalogEntry';
import { readImageAddress } from '@/domain/imagery/imageSource';

import type { CreateDraft } from '../createDraft';

/**
 * The diagonal ends in the bottom right corner, the vertical at the bottom left and the horizontal
 * at the top right.
 */
const LAYOUTS = {
  diagonal: { x: 1, y: 1 },
  vertical: { x: 0, y: 1 },
  horizontal: { x: 1, y: 0 },
};

/** Events store a template's id and version, so never change the picture of an existing id and version. */
export const CREATE_POSTER_TEMPLATES = [
  {
    id: 'birthday-confetti',
    label: 'birthday',
    colors: ['#FF8A5C', '#E4488B', '#5B2A86'],
    layout: 'diagonal',
  },
  {
    id: 'house-party-neon',
    label: 'house_party',
    colors: ['#2D1E4F', '#7B3FE4', '#FF5C8A'],
    layout: 'vertical',
  },
  {
    id: 'watch-party-stadium',
    label: 'watch_party',
    colors: ['#0B3D2E', '#1E7A4F', '#9BD65A'],
    layout: 'diagonal',
  },
  {
    id: 'dinner-candlelight',
    label: 'dinner',
    colors: ['#3B1F2B', '#8A3B4A', '#E8A87C'],
    layout: 'vertical',
  },
  {
    id: 'nightlife-afterglow',
    label: 'nightlife',
    colors: ['#12082B', '#3B1D8F', '#00C2FF'],
    layout: 'diagonal',
  },
  {
    id: 'community-block',
    label: 'community',
    colors: ['#0F3B57', '#2E86AB', '#A7E8D0'],
    layout: 'horizontal',
  },
  { id: 'music-amplifier', label: 'music', colors: ['#1A0B2E', '#6C1FA2', '#FFB400'], layout: 'vertical' },
  {
    id: 'game-day-endzone',
    label: 'game_day',
    colors: ['#101D42', '#2D5DA1', '#F5F749'],
    layout: 'diagonal',
  },
  { id: 'minimal-mono', label: 'minimal', colors: ['#1C1C1E', '#3A3A3C'], layout: 'vertical' },
] as const;

export type CreatePosterTemplate = (typeof CREATE_POSTER_TEMPLATES)[number];
/**
 * All the templates share this number, and it is part of every file name. Raising it requires a
 * new picture for each template, including those that look the same.
 */
const POSTER_VERSION = 1;

/** The point where the gradient ends, as fractions of the width and height from the top left corner. */
export const posterGradientEnd = ({ layout }: CreatePosterTemplate) => LAYOUTS[layout];

/**
 * The template "minimal-mono", for example, gives "posters/minimal-mono-v1.jpg".
 */
export const posterFileName = ({ id }: CreatePosterTemplate) => `posters/${id}-v${POSTER_VERSION}.jpg`;

export function coverFromPoster(template: CreatePosterTemplate): Partial<CreateDraft> {
  // If no address can be read for the poster, `mediaUrl` is empty, which a draft treats as "not
  // set", but the template's id and version are still filled in.
  return {
    mediaUrl: readImageAddress(remoteFallbackMediaSource(posterFileName(template))) ?? '',
    mediaType: 'image',
    coverPosterUrl: undefined,
    coverSource: 'first_party_template',
    coverTemplateId: template.id,
    coverTemplateVersion: POSTER_VERSION,
  };
}

/**
 * Without an edited event there is no earlier cover, so the result clears the cover: the empty
 * address also leaves `coverSource` undefined.
 */
export function coverBeforeEdits({ editedFrom }: CreateDraft): Partial<CreateDraft> {
  if (!editedFrom) return coverFromFile({ uri: '', mediaType: 'image' });
  const { mediaUrl, mediaType, coverPosterUrl, coverSource, coverTemplateId, coverTemplateVersion } =
    editedFrom;
  return { mediaUrl, mediaType, coverPosterUrl, coverSource, coverTemplateId, coverTemplateVersion };
}

export function coverFromFile(file: {
  uri: string;
  mediaType: CreateDraft['mediaType'];
  posterUri?: string;
}): Partial<CreateDraft> {
  // The template fields are listed as undefined on purpose. If they were left out, spreading the
  // result over a draft would keep the id and version of a template chosen before.
  return {
    mediaUrl: file.uri,
    mediaType: file.mediaType,
    coverPosterUrl: file.posterUri,
    coverSource: file.uri ? 'user_upload' : undefined,
    coverTemplateId: undefined,
    coverTemplateVersion: undefined,
  };
}
