#include "features/news/featured_news_manager.h"

#include <algorithm>

#include "base/json/json_mapper.h"
#include "base/values/units_of_time.h"
#include "core/country/country_code_manager.h"
#include "core/logging/log_wrapper.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "data/framework/running_game.h"
#include "engine/device/device.h"
#include "events/game_state_events.h"
#include "events/live_event_events.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "features/live_events/glimra_event_extensions.h"
#include "features/live_events/live_events.h"
#include "features/news/featured_news_action.h"
#include "features/news/popup_news.h"
#include "features/returning/welcome_back.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/screen_sequence_controller.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {
// Earlier versions kept them for all who play on the device.
constexpr const char* VIEWS = "FeaturedNewsViews";

// On a new device, the system may ask whether the game may know where he is: its question would lie over them. They would
// lie over what he has opened himself, where rewards may wait for him.
bool IsPlayerBusy() {
  return !Engine::World::Current().Get<Engine::Device>().Permissions.Pending().empty() ||
         PopupManager::Instance().IsPopupOpen();
}

bool HasLeftMenu() { return GameStateController::IsValid() && !IsAt(GameState::MainMenu); }
}  // namespace

void FeaturedNewsManager::FeaturedNewsView::Describe(Engine::Fields& fields) {
  fields("Id", Id);
  fields("LastSeen", LastSeen);
}

void FeaturedNewsManager::OnEnabled() {
  _listeners.Add(EventDelegate::UserLoggedIn, [this](bool success) {
    if (success) Load();
  });
  _listeners.Add(EventDelegate::ChangeScreenSequenceState,
                 [this](SequencedScreen screen, SequencedScreenState state) {
                   if (screen == SequencedScreen::PopupNews && state == SequencedScreenState::ReadyToShow)
                     ShowFeaturedNewsPopups();
                 });
  _listeners.Add(EventDelegate::FeaturedNewsStartFlow, this, &FeaturedNewsManager::ShowFeaturedNewsPopups);
  _listeners.Add(EventDelegate::ClosePopup, [](const std::string& popup) {
    if (popup == PopupNews::POPUP_ID && !PopupManager::Instance().IsPopupOpen(popup))
      EventDelegate::FireFeaturedNewsPopupsDone();
  });
  _listeners.Add(EventDelegate::FeatureNewsPopupFailed, [](const std::string& error) {
    LogWrapper::LogError("FailedShowFeatureNewsPopup: " + error);
    EventDelegate::FireFeaturedNewsPopupsDone();
  });
}

void FeaturedNewsManager::Load() {
  const LocalDataManager& kept = LocalDataManager::Instance();
  const std::string stored = kept.LoadStringEntry(OwnKey(VIEWS), kept.LoadStringEntry(VIEWS, ""));
  if (stored.empty()) return;
  try {
    _viewed = Orvex::JsonMapper::To<FeaturedNewsViewList>(Orvex::JsonValue::Parse(stored));
  } catch (const Engine::FormatError& error) {
    LogWrapper::LogError(OwnKey(VIEWS) + ": " + error.what());
  }
}
void FeaturedNewsManager::Save() const {
  LocalDataManager::Instance().SaveSingleEntry(OwnKey(VIEWS), Orvex::JsonMapper::From(_viewed).ToJson());
}

// --- Which ones

// Somebody is there to read them, and knows his way around. Who comes back after a long time is welcomed first.
bool FeaturedNewsManager::CanShowFeaturedNews() const {
  return IsAllowed && GetWorld().Get<Engine::Device>().IsPlayerThere() &&
         RunningGame::Current().IsTutorialComplete() && !WelcomeBackManager::Gift() && !NewsToShow().empty();
}

std::vector<Ptr<FeaturedNewsEvent>> FeaturedNewsManager::NewsToShow() const {
  auto news = LiveEvents<FeaturedNewsEvent>::Running();
  const bool isChild = RunningGame::Current().IsChild();
  std::erase_if(news, [&](const auto& event) {
    const bool isForCountry = !CountryCodeManager::IsValid() ||
                              CountryCodeManager::Instance().CheckCountryCode(event->CountryCodeWhiteList);
    const bool leadsOut = !event->Url.empty();
    return !isForCountry || _shown.contains(event->TrackingId) || IsCoolingDown(*event) ||
           (isChild && leadsOut) || FeaturedNewsAction::IsClosed(*event);
  });
  std::ranges::stable_sort(
      news, [](const auto& a, const auto& b) { return GlimraComparisonHelper::Earliest(*a, *b); });
  if (news.size() > MOST_AT_ONCE) news.resize(MOST_AT_ONCE);
  return news;
}

bool FeaturedNewsManager::IsCoolingDown(const FeaturedNewsEvent& news) const {
  const auto view = std::ranges::find(_viewed.Views, news.TrackingId, &FeaturedNewsView::Id);
  return view != _viewed.Views.end() &&
         view->LastSeen + news.CooldownHours * Orvex::MS_PER_HOUR > NetworkTimer::GetServerTime();
}

void FeaturedNewsManager::FeaturedNewsViewed(const FeaturedNewsEvent& news) {
  if (news.CooldownHours <= 0) return;
  // Those of events that are over are of no use any more.
  const auto running = LiveEvents<FeaturedNewsEvent>::Running();
  std::erase_if(_viewed.Views, [&](const FeaturedNewsView& view) {
    return view.Id == news.TrackingId ||
           std::ranges::none_of(running, [&](const auto& event) { return event->TrackingId == view.Id; });
  });
  _viewed.Views.push_back({news.TrackingId, NetworkTimer::GetServerTime()});
  Save();
}

// --- Showing them

// Whoever goes elsewhere instead reads them next time.
Engine::Routine FeaturedNewsManager::ShowOnceFree() {
  co_await Engine::Until([] { return !IsPlayerBusy() || HasLeftMenu(); });
  if (!HasLeftMenu()) co_return ShowFeaturedNewsPopups();
  EventDelegate::FireFeaturedNewsPopupsDone();
}

void FeaturedNewsManager::ShowFeaturedNewsPopups() {
  if (!CanShowFeaturedNews()) return EventDelegate::FireFeaturedNewsPopupsDone();
  if (IsPlayerBusy()) return void(Start(ShowOnceFree()));
  auto news = NewsToShow();
  EventDelegate::FireFeaturedNewsPopupsStart();
  for (const auto& event : news) _shown.insert(event->TrackingId);
  std::ranges::reverse(news);  // the latest lies on top
  for (const auto& event : news) PopupNews::OpenPopup(event);
}

}  // namespace Zal
