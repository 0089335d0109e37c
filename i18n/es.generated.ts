// Written by "npm run generate" from the files in i18n/locales. Do not edit.
import a11yTexts from './locales/es/a11y.json';
import appLockTexts from './locales/es/appLock.json';
import audioRoomTexts from './locales/es/audioRoom.json';
import authTexts from './locales/es/auth.json';
import brandTexts from './locales/es/brand.json';
import cdmxGuideTexts from './locales/es/cdmxGuide.json';
import citiesTexts from './locales/es/cities.json';
import cityEditionTexts from './locales/es/cityEdition.json';
import cityPulseTexts from './locales/es/cityPulse.json';
import commentsTexts from './locales/es/comments.json';
import commonTexts from './locales/es/common.json';
import contactDiscoveryTexts from './locales/es/contactDiscovery.json';
import copyTexts from './locales/es/copy.json';
import createTexts from './locales/es/create.json';
import createCategoryTexts from './locales/es/createCategory.json';
import createSettingsTexts from './locales/es/createSettings.json';
import crewsTexts from './locales/es/crews.json';
import curatedListsTexts from './locales/es/curatedLists.json';
import curatorDraftV41Texts from './locales/es/curatorDraftV41.json';
import discoveryTexts from './locales/es/discovery.json';
import displayTagsTexts from './locales/es/displayTags.json';
import dmTexts from './locales/es/dm.json';
import emojiPickerTexts from './locales/es/emojiPicker.json';
import entityProfileTexts from './locales/es/entityProfile.json';
import errorsTexts from './locales/es/errors.json';
import eventCardTexts from './locales/es/eventCard.json';
import eventCategoriesTexts from './locales/es/eventCategories.json';
import eventDetailTexts from './locales/es/eventDetail.json';
import eventDiscoveryDecisionTexts from './locales/es/eventDiscoveryDecision.json';
import eventFeaturesTexts from './locales/es/eventFeatures.json';
import eventPlanningHubTexts from './locales/es/eventPlanningHub.json';
import eventPreviewTexts from './locales/es/eventPreview.json';
import eventRoomTexts from './locales/es/eventRoom.json';
import eventShareSheetTexts from './locales/es/eventShareSheet.json';
import eventTicketCopyTexts from './locales/es/eventTicketCopy.json';
import eventsTexts from './locales/es/events.json';
import festivalHubTexts from './locales/es/festivalHub.json';
import filterListTexts from './locales/es/filterList.json';
import followTexts from './locales/es/follow.json';
import followingTexts from './locales/es/following.json';
import formsTexts from './locales/es/forms.json';
import guestHubTexts from './locales/es/guestHub.json';
import homeTexts from './locales/es/home.json';
import hospitalityTexts from './locales/es/hospitality.json';
import identityTexts from './locales/es/identity.json';
import inboxTexts from './locales/es/inbox.json';
import interestCatalogTexts from './locales/es/interestCatalog.json';
import knownTexts from './locales/es/known.json';
import languageTexts from './locales/es/language.json';
import liveTexts from './locales/es/live.json';
import locationTexts from './locales/es/location.json';
import majorSportsTexts from './locales/es/majorSports.json';
import mapTexts from './locales/es/map.json';
import mapCardTexts from './locales/es/mapCard.json';
import mapFiltersTexts from './locales/es/mapFilters.json';
import matchHubTexts from './locales/es/matchHub.json';
import matchdayTexts from './locales/es/matchday.json';
import matchdayV6Texts from './locales/es/matchdayV6.json';
import mediaViewerTexts from './locales/es/mediaViewer.json';
import messagingTexts from './locales/es/messaging.json';
import myPlansV31Texts from './locales/es/myPlansV31.json';
import myPlansV6Texts from './locales/es/myPlansV6.json';
import noticesTexts from './locales/es/notices.json';
import notificationsTexts from './locales/es/notifications.json';
import offlineEditTexts from './locales/es/offlineEdit.json';
import onboardingTexts from './locales/es/onboarding.json';
import organizerWorkspaceTexts from './locales/es/organizerWorkspace.json';
import outcomesTexts from './locales/es/outcomes.json';
import permissionsTexts from './locales/es/permissions.json';
import placeDetailTexts from './locales/es/placeDetail.json';
import placesTexts from './locales/es/places.json';
import privateEventTexts from './locales/es/privateEvent.json';
import professionalTexts from './locales/es/professional.json';
import professionalHomeTexts from './locales/es/professionalHome.json';
import professionalProfilesTexts from './locales/es/professionalProfiles.json';
import professionalShowcaseTexts from './locales/es/professionalShowcase.json';
import professionalWorkspaceTexts from './locales/es/professionalWorkspace.json';
import profileTexts from './locales/es/profile.json';
import profileTabTexts from './locales/es/profileTab.json';
import promoterTexts from './locales/es/promoter.json';
import pulseTexts from './locales/es/pulse.json';
import pulseMapTexts from './locales/es/pulseMap.json';
import quickTourTexts from './locales/es/quickTour.json';
import rolloutTexts from './locales/es/rollout.json';
import routeLoadingTexts from './locales/es/routeLoading.json';
import routeNotFoundTexts from './locales/es/routeNotFound.json';
import sceneCatalogTexts from './locales/es/sceneCatalog.json';
import sceneFeedTexts from './locales/es/sceneFeed.json';
import sceneFitTexts from './locales/es/sceneFit.json';
import sceneSearchTexts from './locales/es/sceneSearch.json';
import sceneSharingTexts from './locales/es/sceneSharing.json';
import sceneStatusTexts from './locales/es/sceneStatus.json';
import settingsTexts from './locales/es/settings.json';
import shareTexts from './locales/es/share.json';
import shotgunTexts from './locales/es/shotgun.json';
import socialTexts from './locales/es/social.json';
import sportsGameTexts from './locales/es/sportsGame.json';
import startupTexts from './locales/es/startup.json';
import statesTexts from './locales/es/states.json';
import storiesTexts from './locales/es/stories.json';
import superBowlTexts from './locales/es/superBowl.json';
import tabsTexts from './locales/es/tabs.json';
import teamSceneTexts from './locales/es/teamScene.json';
import timeTexts from './locales/es/time.json';
import tourChampionshipTexts from './locales/es/tourChampionship.json';
import travelModeTexts from './locales/es/travelMode.json';
import updatesTexts from './locales/es/updates.json';
import v4CardsTexts from './locales/es/v4Cards.json';
import venueProfileTexts from './locales/es/venueProfile.json';
import vibeCatalogTexts from './locales/es/vibeCatalog.json';
import welcomeBackTexts from './locales/es/welcomeBack.json';
import whereToWatchTexts from './locales/es/whereToWatch.json';
import worldCupTexts from './locales/es/worldCup.json';
import youtubeTexts from './locales/es/youtube.json';

export const bundle = {
  a11y: a11yTexts,
  appLock: appLockTexts,
  audioRoom: audioRoomTexts,
  auth: authTexts,
  brand: brandTexts,
  cdmxGuide: cdmxGuideTexts,
  cities: citiesTexts,
  cityEdition: cityEditionTexts,
  cityPulse: cityPulseTexts,
  comments: commentsTexts,
  common: commonTexts,
  contactDiscovery: contactDiscoveryTexts,
  copy: copyTexts,
  create: createTexts,
  createCategory: createCategoryTexts,
  createSettings: createSettingsTexts,
  crews: crewsTexts,
  curatedLists: curatedListsTexts,
  curatorDraftV41: curatorDraftV41Texts,
  discovery: discoveryTexts,
  displayTags: displayTagsTexts,
  dm: dmTexts,
  emojiPicker: emojiPickerTexts,
  entityProfile: entityProfileTexts,
  errors: errorsTexts,
  eventCard: eventCardTexts,
  eventCategories: eventCategoriesTexts,
  eventDetail: eventDetailTexts,
  eventDiscoveryDecision: eventDiscoveryDecisionTexts,
  eventFeatures: eventFeaturesTexts,
  eventPlanningHub: eventPlanningHubTexts,
  eventPreview: eventPreviewTexts,
  eventRoom: eventRoomTexts,
  eventShareSheet: eventShareSheetTexts,
  eventTicketCopy: eventTicketCopyTexts,
  events: eventsTexts,
  festivalHub: festivalHubTexts,
  filterList: filterListTexts,
  follow: followTexts,
  following: followingTexts,
  forms: formsTexts,
  guestHub: guestHubTexts,
  home: homeTexts,
  hospitality: hospitalityTexts,
  identity: identityTexts,
  inbox: inboxTexts,
  interestCatalog: interestCatalogTexts,
  known: knownTexts,
  language: languageTexts,
  live: liveTexts,
  location: locationTexts,
  majorSports: majorSportsTexts,
  map: mapTexts,
  mapCard: mapCardTexts,
  mapFilters: mapFiltersTexts,
  matchHub: matchHubTexts,
  matchday: matchdayTexts,
  matchdayV6: matchdayV6Texts,
  mediaViewer: mediaViewerTexts,
  messaging: messagingTexts,
  myPlansV31: myPlansV31Texts,
  myPlansV6: myPlansV6Texts,
  notices: noticesTexts,
  notifications: notificationsTexts,
  offlineEdit: offlineEditTexts,
  onboarding: onboardingTexts,
  organizerWorkspace: organizerWorkspaceTexts,
  outcomes: outcomesTexts,
  permissions: permissionsTexts,
  placeDetail: placeDetailTexts,
  places: placesTexts,
  privateEvent: privateEventTexts,
  professional: professionalTexts,
  professionalHome: professionalHomeTexts,
  professionalProfiles: professionalProfilesTexts,
  professionalShowcase: professionalShowcaseTexts,
  professionalWorkspace: professionalWorkspaceTexts,
  profile: profileTexts,
  profileTab: profileTabTexts,
  promoter: promoterTexts,
  pulse: pulseTexts,
  pulseMap: pulseMapTexts,
  quickTour: quickTourTexts,
  rollout: rolloutTexts,
  routeLoading: routeLoadingTexts,
  routeNotFound: routeNotFoundTexts,
  sceneCatalog: sceneCatalogTexts,
  sceneFeed: sceneFeedTexts,
  sceneFit: sceneFitTexts,
  sceneSearch: sceneSearchTexts,
  sceneSharing: sceneSharingTexts,
  sceneStatus: sceneStatusTexts,
  settings: settingsTexts,
  share: shareTexts,
  shotgun: shotgunTexts,
  social: socialTexts,
  sportsGame: sportsGameTexts,
  startup: startupTexts,
  states: statesTexts,
  stories: storiesTexts,
  superBowl: superBowlTexts,
  tabs: tabsTexts,
  teamScene: teamSceneTexts,
  time: timeTexts,
  tourChampionship: tourChampionshipTexts,
  travelMode: travelModeTexts,
  updates: updatesTexts,
  v4Cards: v4CardsTexts,
  venueProfile: venueProfileTexts,
  vibeCatalog: vibeCatalogTexts,
  welcomeBack: welcomeBackTexts,
  whereToWatch: whereToWatchTexts,
  worldCup: worldCupTexts,
  youtube: youtubeTexts,
};
