import type { AndroidSymbol, SFSymbol } from 'expo-symbols';

import { isKeyOf } from '@/core/values/read';

import type { IconName } from './Icon';

/** Apple's symbol names, with their Material Symbols name and the icon-font glyph that stands in for them in a browser. */
export const SYMBOLS = {
  'bell.fill': { android: 'notifications', web: 'notifications' },
  plus: { android: 'add', web: 'add' },
  'chevron.up': { android: 'keyboard_arrow_up', web: 'chevron-up' },
  'chevron.down': { android: 'keyboard_arrow_down', web: 'chevron-down' },
  'chevron.left': { android: 'chevron_left', web: 'chevron-back' },
  'chevron.right': { android: 'chevron_right', web: 'chevron-forward' },
  bookmark: { android: 'bookmark_border', web: 'bookmark-outline' },
  'bookmark.fill': { android: 'bookmark_added', web: 'bookmark' },
  xmark: { android: 'close', web: 'close' },
  'xmark.circle.fill': { android: 'cancel', web: 'close-circle' },
  trash: { android: 'delete', web: 'trash-outline' },
  pencil: { android: 'edit', web: 'pencil' },
  'square.and.pencil': { android: 'edit_square', web: 'create-outline' },
  magnifyingglass: { android: 'search', web: 'search' },
  'slider.horizontal.3': { android: 'tune', web: 'options-outline' },
  'list.bullet.rectangle.portrait.fill': { android: 'filter_list', web: 'list' },
  'bubble.left': { android: 'chat_bubble_outline', web: 'chatbubble-outline' },
  'bubble.left.fill': { android: 'chat_bubble', web: 'chatbubble' },
  paperclip: { android: 'attach_file', web: 'attach' },
  'paperplane.fill': { android: 'send', web: 'paper-plane' },
  ellipsis: { android: 'more_horiz', web: 'ellipsis-horizontal' },
  'play.fill': { android: 'play_arrow', web: 'play' },
  'pause.fill': { android: 'pause', web: 'pause' },
  'speaker.wave.2.fill': { android: 'volume_up', web: 'volume-high' },
  'speaker.slash.fill': { android: 'volume_off', web: 'volume-mute' },
  'heart.fill': { android: 'favorite', web: 'heart' },
  heart: { android: 'favorite_border', web: 'heart-outline' },
  'plus.circle.fill': { android: 'add_circle', web: 'add-circle' },
  'arrow.2.squarepath': { android: 'repeat', web: 'repeat' },
  sparkles: { android: 'auto_awesome', web: 'sparkles' },
  'square.and.arrow.up': { android: 'ios_share', web: 'share-outline' },
  'square.and.arrow.down': { android: 'download', web: 'download-outline' },
  location: { android: 'location_on', web: 'location-outline' },
  'exclamationmark.triangle': { android: 'warning', web: 'warning-outline' },
  'gearshape.fill': { android: 'settings', web: 'settings' },
  'lock.fill': { android: 'lock', web: 'lock-closed' },
  'eye.slash.fill': { android: 'visibility_off', web: 'eye-off' },
  'hand.raised.fill': { android: 'back_hand', web: 'hand-left' },
  'message.fill': { android: 'sms', web: 'chatbox' },
  'bubble.left.and.bubble.right.fill': { android: 'forum', web: 'chatbubbles' },
  link: { android: 'link', web: 'link' },
  'f.circle.fill': { android: 'public', web: 'logo-facebook' },
  'ellipsis.bubble.fill': { android: 'chat', web: 'chatbubble-ellipses' },
  'music.note': { android: 'music_note', web: 'musical-note' },
  'text.bubble': { android: 'chat_bubble_outline', web: 'chatbox-outline' },
  at: { android: 'alternate_email', web: 'at' },
  'text.quote': { android: 'format_quote', web: 'reader-outline' },
  headphones: { android: 'headphones', web: 'headset' },
  'briefcase.fill': { android: 'work', web: 'briefcase' },
  'envelope.fill': { android: 'mail', web: 'mail' },
  'doc.on.doc': { android: 'content_copy', web: 'copy-outline' },
  'circle.dashed': { android: 'radio_button_unchecked', web: 'ellipse-outline' },
  'house.fill': { android: 'house', web: 'home' },
  'bolt.fill': { android: 'bolt', web: 'flash' },
  'person.fill': { android: 'person', web: 'person' },
  'person.2.fill': { android: 'person_2', web: 'people' },
  'person.crop.circle.badge.plus': { android: 'person_add', web: 'person-add' },
  'camera.fill': { android: 'camera', web: 'camera' },
  'photo.fill': { android: 'photo', web: 'image' },
  'flag.fill': { android: 'flag', web: 'flag' },
  'mic.fill': { android: 'mic', web: 'mic' },
  'star.fill': { android: 'star', web: 'star' },
} as const satisfies Partial<Record<SFSymbol, { android: AndroidSymbol; web: IconName }>>;

export type SymbolName = keyof typeof SYMBOLS;

export function resolveAndroidSymbolName(name: string): AndroidSymbol | null {
  return isKeyOf(SYMBOLS, name) ? SYMBOLS[name].android : null;
}
