// Written by "npm run generate" from the files in i18n/locales. Do not edit.
import a11yTexts from './locales/es/a11y.json';
import brandTexts from './locales/es/brand.json';
import commonTexts from './locales/es/common.json';
import copyTexts from './locales/es/copy.json';
import createTexts from './locales/es/create.json';
import displayTagsTexts from './locales/es/displayTags.json';
import eventTicketCopyTexts from './locales/es/eventTicketCopy.json';
import eventsTexts from './locales/es/events.json';
import knownTexts from './locales/es/known.json';
import languageTexts from './locales/es/language.json';
import sceneCatalogTexts from './locales/es/sceneCatalog.json';
import settingsTexts from './locales/es/settings.json';
import statesTexts from './locales/es/states.json';
import timeTexts from './locales/es/time.json';

export const bundle = {
  a11y: a11yTexts,
  brand: brandTexts,
  common: commonTexts,
  copy: copyTexts,
  create: createTexts,
  displayTags: displayTagsTexts,
  eventTicketCopy: eventTicketCopyTexts,
  events: eventsTexts,
  known: knownTexts,
  language: languageTexts,
  sceneCatalog: sceneCatalogTexts,
  settings: settingsTexts,
  states: statesTexts,
  time: timeTexts,
};
