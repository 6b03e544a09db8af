#include "features/news/news_links.h"

#include "analytics/hub/analytics_utilities.h"
#include "commands/alliance/championship_event.h"
#include "events/analytics_events.h"
#include "events/friend_events.h"
#include "events/game_state_events.h"
#include "events/live_event_events.h"
#include "events/main_menu_scene.h"
#include "events/reward_events.h"
#include "events/settings_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/live_events/live_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "features/unlocks/unlock_manager.h"
#include "map/expedition/expedition_drone_manager.h"
#include "map/tracker/creature_tracker_cache.h"
#include "map/tracker/popup_creature_track_ed.h"
#include "session/player/player_save.h"
#include "ui/button_click_parameters.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/shell/collection_way.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/tournaments/popup_tournament_detail.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

using Place = DeeplinkLocation;

constexpr const char* ENTRY_POINT_NAME = "newscenter";
constexpr const char* SECTIONS[] = {"Top", "SpecialOffer", "Incubator",     "HardCash", "SoftCash",
                                    "AEP", "Gears",        "AEPResetToken", "Brawl",    "Ftci"};

bool OpenIsles() {
  if (!IsleOfTrialManager::IsActive()) return false;
  IsleOfTrialManager::Instance().Enter();
  return true;
}

bool OpenBattles(const std::string& tab) {
  EventDelegate::FireOpenMainMenu(MainMenuScene::Battle, tab);
  return true;
}

bool OpenPage(int32_t page, const std::string& entryPoint) {
  EventDelegate::OnSnapToElement(page, entryPoint);
  return true;
}

// Its button over the map, while it is there.
const MapButton* FeatureAt(MapButtonPlace place) {
  const auto& buttons = Engine::World::Current().Get<MapButtonDefinitions>().ByPlace;
  const auto button = buttons.find(place);
  return button != buttons.end() && button->second.IsThere() ? &button->second : nullptr;
}

bool OpenFeature(MapButtonPlace place) {
  const auto* const button = FeatureAt(place);
  if (button) button->Open();
  return button;
}

template <class Event, class Value>
bool RaiseIfHeard(Event& event, const Value& value) {
  if (!event.HasHandlers()) return false;
  event.Raise(value);
  return true;
}

bool OpenTournaments(const DataLink<TournamentData>& meant) {
  const bool isSpecial =
      TournamentEventManager::IsValid() &&
      TournamentEventManager::Instance().HasVisibleTournament(TournamentType::SpecialEvent);
  if (!isSpecial) return OpenBattles("PvPBattlesTabStart");
  PopupTournamentDetail::GoToRunning(meant);
  return true;
}

// Whoever has no alliance finds one there.
bool OpenChampionship() {
  const bool isRunning = !LiveEvents<IAllianceChampionshipEvent>::Running().empty();
  if (!isRunning || !PlayerSave::Instance().IsTournamentEnabled()) return OpenBattles("PvPBattlesTabStart");
  return OpenPage(MainMenuIndexes::SOCIAL_INDEX, "ChampionshipStart");
}

bool OpenExpeditions() {
  if (!ExpeditionDroneManager::IsExpeditionDroneUnlockedAndEnabled()) return false;
  CreatureTrackerCache::SetTab(CreatureTrackerTab::ExpeditionDrone);
  PopupCreatureTrackEd::Open();
  return true;
}

}  // namespace

NewsPlace::NewsPlace(const GlimraComponentDeeplink& link)
    : _location(link.Location),
      _section(link.StoreSectionLocation),
      _storeItem(link.StoreSpecificItem),
      _tournament(link.Tournament) {}

std::string NewsPlace::Destination() const {
  if (_location == Place::None) return "na";
  const std::string place = TextOf(_location);
  return _location == Place::Store ? place + " - " + SECTIONS[size_t(_section)] + " - " + _storeItem : place;
}

bool NewsPlace::IsOpen() const {
  switch (_location) {
    case Place::None:
      return false;
    case Place::AllianceChampionship:
    case Place::TournamentMenu:
      return PlayerSave::Instance().IsTournamentEnabled();
    case Place::Tour:
      return UnlockManager::Instance().IsUnlocked(Unlockable::Tour);
    case Place::BattlePass:
      return FeatureAt(MapButtonPlace::Pass) || FeatureAt(MapButtonPlace::Missions);
    case Place::Missions:
      return FeatureAt(MapButtonPlace::Missions);
    case Place::ExpeditionDrone:
      return ExpeditionDroneManager::IsExpeditionDroneUnlockedAndEnabled();
    case Place::IsleOfTrials:
      return IsleOfTrialManager::IsActive();
    default:
      return true;
  }
}

bool NewsPlace::TryOpen() const {
  switch (_location) {
    case Place::None:
      break;
    case Place::Map:
      return OpenPage(MainMenuIndexes::MAP_INDEX, ENTRY_POINT_NAME);
    case Place::Store:
      OpenPage(MainMenuIndexes::STORE_INDEX, ENTRY_POINT_NAME);
      EventDelegate::OnScrollShop(_section);
      if (!_storeItem.empty()) EventDelegate::FireOpenStoreItem(_storeItem);
      return true;
    case Place::Roster:
      GoToCollection(CollectibleTeamTab::MyTeam, ENTRY_POINT_NAME);
      return true;
    case Place::Guild:
      return OpenPage(MainMenuIndexes::SOCIAL_INDEX, "GuildHub");
    case Place::GuildMissions:
      return OpenPage(MainMenuIndexes::SOCIAL_INDEX, "MissionStart");
    case Place::AllianceChampionship:
      return OpenChampionship();
    case Place::BattleMenu:
      return OpenBattles("PvPBattlesTabStart");
    case Place::Campaign:
      return OpenBattles("CampaignTabStart");
    case Place::Tour:
      return OpenBattles("TourTabStart");
    case Place::TournamentMenu:
      return OpenTournaments(_tournament);
    case Place::Inventory:
      EventDelegate::FireOpenInventory();
      return true;
    case Place::PlayerProfile:
      return RaiseIfHeard(EventDelegate::OpenPlayerProfile, PlayerInfoTab::PlayerLevel);
    case Place::Achievements:
      return RaiseIfHeard(EventDelegate::OpenPlayerProfile, PlayerInfoTab::Achievements);
    case Place::Social:
    case Place::Friendslist:
      return RaiseIfHeard(EventDelegate::OnOpenSocialTab, SocialTab::Friendlist);
    case Place::Referrals:
      return RaiseIfHeard(EventDelegate::OnOpenSocialTab, SocialTab::Referral);
    case Place::BattlePass:
      return OpenFeature(MapButtonPlace::Pass) || OpenFeature(MapButtonPlace::Missions);
    case Place::Missions:
      return OpenFeature(MapButtonPlace::Missions);
    case Place::ExpeditionDrone:
      return OpenExpeditions();
    case Place::IsleOfTrials:
      return OpenIsles();
  }
  return false;
}

// The news close first, so that they don't lie over the place.
void NewsPlace::GoThere(const Ptr<NewsCenterBaseEvent>& news) const {
  if (news) ReportNews(*news, "deep_link", Destination());
  const auto click = Engine::New<ButtonClickParameters>("news_link", "call_to_action", 0);
  click->callToActionDestination = Destination();
  EventDelegate::FireButtonClick(click);
  EventDelegate::OnCloseMailNewsCenter();
  Open();
}

void NewsPlace::Open() const {
  if (!TryOpen()) ToasterNotificationCenter::Instance().Post("IDS_PLACE_NOT_OPEN");
}

void ReportNews(const NewsCenterBaseEvent& news, const std::string& action, const std::string& deeplink,
                const std::string& address) {
  const EventDelegate::Properties report = {
      {"news_item_name", news.NewsItemName},
      {"action", action},
      {"news_id", news.TrackingId.empty() ? std::string("na") : news.TrackingId},
      {"news_type", TextOf(news.NewsType)},
      {"deep_link_context", deeplink},
      {"hyperlink_url", address}};
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::NewsCenterEvent, report);
  EventDelegate::FireNewsCenterEvent(report);
}

}  // namespace Zal
