// Written by "npm run generate" from the files in i18n/locales. Do not edit.
import a11yTexts from './locales/fr/a11y.json';
import appLockTexts from './locales/fr/appLock.json';
import audioRoomTexts from './locales/fr/audioRoom.json';
import authTexts from './locales/fr/auth.json';
import brandTexts from './locales/fr/brand.json';
import cdmxGuideTexts from './locales/fr/cdmxGuide.json';
import citiesTexts from './locales/fr/cities.json';
import cityEditionTexts from './locales/fr/cityEdition.json';
import cityPulseTexts from './locales/fr/cityPulse.json';
import commentsTexts from './locales/fr/comments.json';
import commonTexts from './locales/fr/common.json';
import contactDiscoveryTexts from './locales/fr/contactDiscovery.json';
import copyTexts from './locales/fr/copy.json';
import createTexts from './locales/fr/create.json';
import createCategoryTexts from './locales/fr/createCategory.json';
import createSettingsTexts from './locales/fr/createSettings.json';
import crewsTexts from './locales/fr/crews.json';
import curatedListsTexts from './locales/fr/curatedLists.json';
import curatorDraftV41Texts from './locales/fr/curatorDraftV41.json';
import discoveryTexts from './locales/fr/discovery.json';
import displayTagsTexts from './locales/fr/displayTags.json';
import dmTexts from './locales/fr/dm.json';
import emojiPickerTexts from './locales/fr/emojiPicker.json';
import entityProfileTexts from './locales/fr/entityProfile.json';
import errorsTexts from './locales/fr/errors.json';
import eventCardTexts from './locales/fr/eventCard.json';
import eventCategoriesTexts from './locales/fr/eventCategories.json';
import eventDetailTexts from './locales/fr/eventDetail.json';
import eventDiscoveryDecisionTexts from './locales/fr/eventDiscoveryDecision.json';
import eventFeaturesTexts from './locales/fr/eventFeatures.json';
import eventPlanningHubTexts from './locales/fr/eventPlanningHub.json';
import eventPreviewTexts from './locales/fr/eventPreview.json';
import eventRoomTexts from './locales/fr/eventRoom.json';
import eventShareSheetTexts from './locales/fr/eventShareSheet.json';
import eventTicketCopyTexts from './locales/fr/eventTicketCopy.json';
import eventsTexts from './locales/fr/events.json';
import festivalHubTexts from './locales/fr/festivalHub.json';
import filterListTexts from './locales/fr/filterList.json';
import followTexts from './locales/fr/follow.json';
import followingTexts from './locales/fr/following.json';
import formsTexts from './locales/fr/forms.json';
import guestHubTexts from './locales/fr/guestHub.json';
import homeTexts from './locales/fr/home.json';
import hospitalityTexts from './locales/fr/hospitality.json';
import identityTexts from './locales/fr/identity.json';
import inboxTexts from './locales/fr/inbox.json';
import interestCatalogTexts from './locales/fr/interestCatalog.json';
import knownTexts from './locales/fr/known.json';
import languageTexts from './locales/fr/language.json';
import liveTexts from './locales/fr/live.json';
import locationTexts from './locales/fr/location.json';
import majorSportsTexts from './locales/fr/majorSports.json';
import mapTexts from './locales/fr/map.json';
import mapCardTexts from './locales/fr/mapCard.json';
import mapFiltersTexts from './locales/fr/mapFilters.json';
import matchHubTexts from './locales/fr/matchHub.json';
import matchdayTexts from './locales/fr/matchday.json';
import matchdayV6Texts from './locales/fr/matchdayV6.json';
import mediaViewerTexts from './locales/fr/mediaViewer.json';
import messagingTexts from './locales/fr/messaging.json';
import myPlansV31Texts from './locales/fr/myPlansV31.json';
import myPlansV6Texts from './locales/fr/myPlansV6.json';
import noticesTexts from './locales/fr/notices.json';
import notificationsTexts from './locales/fr/notifications.json';
import offlineEditTexts from './locales/fr/offlineEdit.json';
import onboardingTexts from './locales/fr/onboarding.json';
import organizerWorkspaceTexts from './locales/fr/organizerWorkspace.json';
import outcomesTexts from './locales/fr/outcomes.json';
import permissionsTexts from './locales/fr/permissions.json';
import placeDetailTexts from './locales/fr/placeDetail.json';
import placesTexts from './locales/fr/places.json';
import privateEventTexts from './locales/fr/privateEvent.json';
import professionalTexts from './locales/fr/professional.json';
import professionalHomeTexts from './locales/fr/professionalHome.json';
import professionalProfilesTexts from './locales/fr/professionalProfiles.json';
import professionalShowcaseTexts from './locales/fr/professionalShowcase.json';
import professionalWorkspaceTexts from './locales/fr/professionalWorkspace.json';
import profileTexts from './locales/fr/profile.json';
import profileTabTexts from './locales/fr/profileTab.json';
import promoterTexts from './locales/fr/promoter.json';
import pulseTexts from './locales/fr/pulse.json';
import pulseMapTexts from './locales/fr/pulseMap.json';
import quickTourTexts from './locales/fr/quickTour.json';
import rolloutTexts from './locales/fr/rollout.json';
import routeLoadingTexts from './locales/fr/routeLoading.json';
import routeNotFoundTexts from './locales/fr/routeNotFound.json';
import sceneCatalogTexts from './locales/fr/sceneCatalog.json';
import sceneFeedTexts from './locales/fr/sceneFeed.json';
import sceneFitTexts from './locales/fr/sceneFit.json';
import sceneSearchTexts from './locales/fr/sceneSearch.json';
import sceneSharingTexts from './locales/fr/sceneSharing.json';
import sceneStatusTexts from './locales/fr/sceneStatus.json';
import settingsTexts from './locales/fr/settings.json';
import shareTexts from './locales/fr/share.json';
import shotgunTexts from './locales/fr/shotgun.json';
import socialTexts from './locales/fr/social.json';
import sportsGameTexts from './locales/fr/sportsGame.json';
import startupTexts from './locales/fr/startup.json';
import statesTexts from './locales/fr/states.json';
import storiesTexts from './locales/fr/stories.json';
import superBowlTexts from './locales/fr/superBowl.json';
import tabsTexts from './locales/fr/tabs.json';
import teamSceneTexts from './locales/fr/teamScene.json';
import timeTexts from './locales/fr/time.json';
import tourChampionshipTexts from './locales/fr/tourChampionship.json';
import travelModeTexts from './locales/fr/travelMode.json';
import updatesTexts from './locales/fr/updates.json';
import v4CardsTexts from './locales/fr/v4Cards.json';
import venueProfileTexts from './locales/fr/venueProfile.json';
import vibeCatalogTexts from './locales/fr/vibeCatalog.json';
import welcomeBackTexts from './locales/fr/welcomeBack.json';
import whereToWatchTexts from './locales/fr/whereToWatch.json';
import worldCupTexts from './locales/fr/worldCup.json';
import youtubeTexts from './locales/fr/youtube.json';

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
