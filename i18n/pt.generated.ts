// Written by "npm run generate" from the files in i18n/locales. Do not edit.
import a11yTexts from './locales/pt/a11y.json';
import appLockTexts from './locales/pt/appLock.json';
import audioRoomTexts from './locales/pt/audioRoom.json';
import authTexts from './locales/pt/auth.json';
import brandTexts from './locales/pt/brand.json';
import cdmxGuideTexts from './locales/pt/cdmxGuide.json';
import citiesTexts from './locales/pt/cities.json';
import cityEditionTexts from './locales/pt/cityEdition.json';
import cityPulseTexts from './locales/pt/cityPulse.json';
import commentsTexts from './locales/pt/comments.json';
import commonTexts from './locales/pt/common.json';
import contactDiscoveryTexts from './locales/pt/contactDiscovery.json';
import copyTexts from './locales/pt/copy.json';
import createTexts from './locales/pt/create.json';
import createCategoryTexts from './locales/pt/createCategory.json';
import createSettingsTexts from './locales/pt/createSettings.json';
import crewsTexts from './locales/pt/crews.json';
import curatedListsTexts from './locales/pt/curatedLists.json';
import curatorDraftV41Texts from './locales/pt/curatorDraftV41.json';
import discoveryTexts from './locales/pt/discovery.json';
import displayTagsTexts from './locales/pt/displayTags.json';
import dmTexts from './locales/pt/dm.json';
import emojiPickerTexts from './locales/pt/emojiPicker.json';
import entityProfileTexts from './locales/pt/entityProfile.json';
import errorsTexts from './locales/pt/errors.json';
import eventCardTexts from './locales/pt/eventCard.json';
import eventCategoriesTexts from './locales/pt/eventCategories.json';
import eventDetailTexts from './locales/pt/eventDetail.json';
import eventDiscoveryDecisionTexts from './locales/pt/eventDiscoveryDecision.json';
import eventFeaturesTexts from './locales/pt/eventFeatures.json';
import eventPlanningHubTexts from './locales/pt/eventPlanningHub.json';
import eventPreviewTexts from './locales/pt/eventPreview.json';
import eventRoomTexts from './locales/pt/eventRoom.json';
import eventShareSheetTexts from './locales/pt/eventShareSheet.json';
import eventTicketCopyTexts from './locales/pt/eventTicketCopy.json';
import eventsTexts from './locales/pt/events.json';
import festivalHubTexts from './locales/pt/festivalHub.json';
import filterListTexts from './locales/pt/filterList.json';
import followTexts from './locales/pt/follow.json';
import followingTexts from './locales/pt/following.json';
import formsTexts from './locales/pt/forms.json';
import guestHubTexts from './locales/pt/guestHub.json';
import homeTexts from './locales/pt/home.json';
import hospitalityTexts from './locales/pt/hospitality.json';
import identityTexts from './locales/pt/identity.json';
import inboxTexts from './locales/pt/inbox.json';
import interestCatalogTexts from './locales/pt/interestCatalog.json';
import knownTexts from './locales/pt/known.json';
import languageTexts from './locales/pt/language.json';
import liveTexts from './locales/pt/live.json';
import locationTexts from './locales/pt/location.json';
import majorSportsTexts from './locales/pt/majorSports.json';
import mapTexts from './locales/pt/map.json';
import mapCardTexts from './locales/pt/mapCard.json';
import mapFiltersTexts from './locales/pt/mapFilters.json';
import matchHubTexts from './locales/pt/matchHub.json';
import matchdayTexts from './locales/pt/matchday.json';
import matchdayV6Texts from './locales/pt/matchdayV6.json';
import mediaViewerTexts from './locales/pt/mediaViewer.json';
import messagingTexts from './locales/pt/messaging.json';
import myPlansV31Texts from './locales/pt/myPlansV31.json';
import myPlansV6Texts from './locales/pt/myPlansV6.json';
import noticesTexts from './locales/pt/notices.json';
import notificationsTexts from './locales/pt/notifications.json';
import offlineEditTexts from './locales/pt/offlineEdit.json';
import onboardingTexts from './locales/pt/onboarding.json';
import organizerWorkspaceTexts from './locales/pt/organizerWorkspace.json';
import outcomesTexts from './locales/pt/outcomes.json';
import permissionsTexts from './locales/pt/permissions.json';
import placeDetailTexts from './locales/pt/placeDetail.json';
import placesTexts from './locales/pt/places.json';
import privateEventTexts from './locales/pt/privateEvent.json';
import professionalTexts from './locales/pt/professional.json';
import professionalHomeTexts from './locales/pt/professionalHome.json';
import professionalProfilesTexts from './locales/pt/professionalProfiles.json';
import professionalShowcaseTexts from './locales/pt/professionalShowcase.json';
import professionalWorkspaceTexts from './locales/pt/professionalWorkspace.json';
import profileTexts from './locales/pt/profile.json';
import profileTabTexts from './locales/pt/profileTab.json';
import promoterTexts from './locales/pt/promoter.json';
import pulseTexts from './locales/pt/pulse.json';
import pulseMapTexts from './locales/pt/pulseMap.json';
import quickTourTexts from './locales/pt/quickTour.json';
import rolloutTexts from './locales/pt/rollout.json';
import routeLoadingTexts from './locales/pt/routeLoading.json';
import routeNotFoundTexts from './locales/pt/routeNotFound.json';
import sceneCatalogTexts from './locales/pt/sceneCatalog.json';
import sceneFeedTexts from './locales/pt/sceneFeed.json';
import sceneFitTexts from './locales/pt/sceneFit.json';
import sceneSearchTexts from './locales/pt/sceneSearch.json';
import sceneSharingTexts from './locales/pt/sceneSharing.json';
import sceneStatusTexts from './locales/pt/sceneStatus.json';
import settingsTexts from './locales/pt/settings.json';
import shareTexts from './locales/pt/share.json';
import shotgunTexts from './locales/pt/shotgun.json';
import socialTexts from './locales/pt/social.json';
import sportsGameTexts from './locales/pt/sportsGame.json';
import startupTexts from './locales/pt/startup.json';
import statesTexts from './locales/pt/states.json';
import storiesTexts from './locales/pt/stories.json';
import superBowlTexts from './locales/pt/superBowl.json';
import tabsTexts from './locales/pt/tabs.json';
import teamSceneTexts from './locales/pt/teamScene.json';
import timeTexts from './locales/pt/time.json';
import tourChampionshipTexts from './locales/pt/tourChampionship.json';
import travelModeTexts from './locales/pt/travelMode.json';
import updatesTexts from './locales/pt/updates.json';
import v4CardsTexts from './locales/pt/v4Cards.json';
import venueProfileTexts from './locales/pt/venueProfile.json';
import vibeCatalogTexts from './locales/pt/vibeCatalog.json';
import welcomeBackTexts from './locales/pt/welcomeBack.json';
import whereToWatchTexts from './locales/pt/whereToWatch.json';
import worldCupTexts from './locales/pt/worldCup.json';
import youtubeTexts from './locales/pt/youtube.json';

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
