// Written by "npm run generate" from the files in i18n/locales. Do not edit.
import a11yTexts from './locales/en/a11y.json';
import appLockTexts from './locales/en/appLock.json';
import audioRoomTexts from './locales/en/audioRoom.json';
import authTexts from './locales/en/auth.json';
import brandTexts from './locales/en/brand.json';
import cdmxGuideTexts from './locales/en/cdmxGuide.json';
import citiesTexts from './locales/en/cities.json';
import cityEditionTexts from './locales/en/cityEdition.json';
import cityPulseTexts from './locales/en/cityPulse.json';
import commentsTexts from './locales/en/comments.json';
import commonTexts from './locales/en/common.json';
import contactDiscoveryTexts from './locales/en/contactDiscovery.json';
import copyTexts from './locales/en/copy.json';
import createTexts from './locales/en/create.json';
import createCategoryTexts from './locales/en/createCategory.json';
import createSettingsTexts from './locales/en/createSettings.json';
import crewsTexts from './locales/en/crews.json';
import curatedListsTexts from './locales/en/curatedLists.json';
import curatorDraftV41Texts from './locales/en/curatorDraftV41.json';
import discoveryTexts from './locales/en/discovery.json';
import displayTagsTexts from './locales/en/displayTags.json';
import dmTexts from './locales/en/dm.json';
import emojiPickerTexts from './locales/en/emojiPicker.json';
import entityProfileTexts from './locales/en/entityProfile.json';
import errorsTexts from './locales/en/errors.json';
import eventCardTexts from './locales/en/eventCard.json';
import eventCategoriesTexts from './locales/en/eventCategories.json';
import eventDetailTexts from './locales/en/eventDetail.json';
import eventDiscoveryDecisionTexts from './locales/en/eventDiscoveryDecision.json';
import eventFeaturesTexts from './locales/en/eventFeatures.json';
import eventPlanningHubTexts from './locales/en/eventPlanningHub.json';
import eventPreviewTexts from './locales/en/eventPreview.json';
import eventRoomTexts from './locales/en/eventRoom.json';
import eventShareSheetTexts from './locales/en/eventShareSheet.json';
import eventTicketCopyTexts from './locales/en/eventTicketCopy.json';
import eventsTexts from './locales/en/events.json';
import festivalHubTexts from './locales/en/festivalHub.json';
import filterListTexts from './locales/en/filterList.json';
import followTexts from './locales/en/follow.json';
import followingTexts from './locales/en/following.json';
import formsTexts from './locales/en/forms.json';
import guestHubTexts from './locales/en/guestHub.json';
import homeTexts from './locales/en/home.json';
import hospitalityTexts from './locales/en/hospitality.json';
import identityTexts from './locales/en/identity.json';
import inboxTexts from './locales/en/inbox.json';
import interestCatalogTexts from './locales/en/interestCatalog.json';
import knownTexts from './locales/en/known.json';
import languageTexts from './locales/en/language.json';
import liveTexts from './locales/en/live.json';
import locationTexts from './locales/en/location.json';
import majorSportsTexts from './locales/en/majorSports.json';
import mapTexts from './locales/en/map.json';
import mapCardTexts from './locales/en/mapCard.json';
import mapFiltersTexts from './locales/en/mapFilters.json';
import matchHubTexts from './locales/en/matchHub.json';
import matchdayTexts from './locales/en/matchday.json';
import matchdayV6Texts from './locales/en/matchdayV6.json';
import mediaViewerTexts from './locales/en/mediaViewer.json';
import messagingTexts from './locales/en/messaging.json';
import myPlansV31Texts from './locales/en/myPlansV31.json';
import myPlansV6Texts from './locales/en/myPlansV6.json';
import noticesTexts from './locales/en/notices.json';
import notificationsTexts from './locales/en/notifications.json';
import offlineEditTexts from './locales/en/offlineEdit.json';
import onboardingTexts from './locales/en/onboarding.json';
import organizerWorkspaceTexts from './locales/en/organizerWorkspace.json';
import outcomesTexts from './locales/en/outcomes.json';
import permissionsTexts from './locales/en/permissions.json';
import placeDetailTexts from './locales/en/placeDetail.json';
import placesTexts from './locales/en/places.json';
import privateEventTexts from './locales/en/privateEvent.json';
import professionalTexts from './locales/en/professional.json';
import professionalHomeTexts from './locales/en/professionalHome.json';
import professionalProfilesTexts from './locales/en/professionalProfiles.json';
import professionalShowcaseTexts from './locales/en/professionalShowcase.json';
import professionalWorkspaceTexts from './locales/en/professionalWorkspace.json';
import profileTexts from './locales/en/profile.json';
import profileTabTexts from './locales/en/profileTab.json';
import promoterTexts from './locales/en/promoter.json';
import pulseTexts from './locales/en/pulse.json';
import pulseMapTexts from './locales/en/pulseMap.json';
import quickTourTexts from './locales/en/quickTour.json';
import rolloutTexts from './locales/en/rollout.json';
import routeLoadingTexts from './locales/en/routeLoading.json';
import routeNotFoundTexts from './locales/en/routeNotFound.json';
import sceneCatalogTexts from './locales/en/sceneCatalog.json';
import sceneFeedTexts from './locales/en/sceneFeed.json';
import sceneFitTexts from './locales/en/sceneFit.json';
import sceneSearchTexts from './locales/en/sceneSearch.json';
import sceneSharingTexts from './locales/en/sceneSharing.json';
import sceneStatusTexts from './locales/en/sceneStatus.json';
import settingsTexts from './locales/en/settings.json';
import shareTexts from './locales/en/share.json';
import shotgunTexts from './locales/en/shotgun.json';
import socialTexts from './locales/en/social.json';
import sportsGameTexts from './locales/en/sportsGame.json';
import startupTexts from './locales/en/startup.json';
import statesTexts from './locales/en/states.json';
import storiesTexts from './locales/en/stories.json';
import superBowlTexts from './locales/en/superBowl.json';
import tabsTexts from './locales/en/tabs.json';
import teamSceneTexts from './locales/en/teamScene.json';
import timeTexts from './locales/en/time.json';
import tourChampionshipTexts from './locales/en/tourChampionship.json';
import travelModeTexts from './locales/en/travelMode.json';
import updatesTexts from './locales/en/updates.json';
import v4CardsTexts from './locales/en/v4Cards.json';
import venueProfileTexts from './locales/en/venueProfile.json';
import vibeCatalogTexts from './locales/en/vibeCatalog.json';
import welcomeBackTexts from './locales/en/welcomeBack.json';
import whereToWatchTexts from './locales/en/whereToWatch.json';
import worldCupTexts from './locales/en/worldCup.json';
import youtubeTexts from './locales/en/youtube.json';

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
