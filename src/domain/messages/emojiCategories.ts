export const EMOJI_CATEGORIES = {
  reactions: ['👍', '❤️', '🔥', '😂', '🎉', '🙌', '✨', '🎯'],
  status: ['🔴', '⏰', '🎫', '✅', '❌', '🎉', '🤔', '❓'],
  vibe: ['😎', '🕺', '🎉', '👥', '🎨', '⚽', '🎵'],
  eventType: ['🎤', '🎬', '🎨', '🍽️', '🏃', '💪', '📚', '🎭'],
  search: ['🎫', '🏪', '🎤', '👥', '📋', '🗺️'],
} as const;

export type EmojiCategory = keyof typeof EMOJI_CATEGORIES;
