#include "features/tours/tour_tab_controller.h"

#include "commands/tours/tour_rules.h"
#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/features/unlockable_data.h"
#include "engine/interface/label.h"
#include "events/campaign_events.h"
#include "events/collection_events.h"
#include "features/live_events/live_events.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/tours/popup_tour_info.h"
#include "features/tours/tour_helper.h"
#include "features/tours/tour_manager.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "session/time/network_timer.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/timer.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr float WIDTH = 992, HEIGHT = 210, PICTURE = 170, MARGIN = 44, GAP = 16;
// Of each player on this device.
std::string KeyOfLastVisited() {
  return std::to_string(RunningGame::Current().AccountId()) + "_LastTourBattleEventVisited";
}

// What he has won stays so while he fights it anew.
std::string DescribeProgress(const TourSave& save, const TourBattleEvent& tour) {
  const int32_t victories = save.EventId == tour.TrackingId ? save.CompletionCount : 0;
  const std::string completed =
      victories > 0 ? Localize(victories > 1 ? "IDS_TTE_TRACK_COMPLETE_REPLAY" : "IDS_TTE_TRACK_COMPLTE")
                    : "";
  if (TourHelper::IsTourTrackCompleted()) return completed;
  return (completed.empty() ? "" : completed + " · ") +
         Localize("IDS_TOUR_PROGRESS", {save.GetCompletedNodeCount(), std::ssize(tour.BattleNodeList)}) +
         " · " + Localize("IDS_TOUR_CREATURES_LEFT", {TourHelper::CountAvailable()});
}

}  // namespace

void TourTabController::Describe(Engine::Fields& fields) {
  fields("_infoBtn", _infoBtn);
  fields("_bannerImage", _bannerImage);
  fields("_tourBattleEventTitle", _tourBattleEventTitle);
  fields("_progress", _progress);
  fields("_tourEventTitle", _tourEventTitle);
  fields("_subEventTimerText", _subEventTimer);
  fields("_mainEventTimerText", _mainEventTimer);
  fields("_restartEventButton", _restartEventButton);
}

void TourTabController::ArrangeTemplate() {
  constexpr float LEFT = MARGIN + PICTURE + 2 * GAP, TEXT = WIDTH - PICTURE - 3 * GAP, TIME = 300;
  PlaceFromTop(*_infoBtn, MARGIN, GAP, {WIDTH, HEIGHT});
  PlaceFromTop(*_bannerImage, MARGIN + GAP, GAP + (HEIGHT - PICTURE) / 2, {PICTURE, PICTURE});
  _bannerImage->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  PlaceFromTop(*_tourBattleEventTitle, LEFT, GAP + 18, {TEXT - TIME, 60});
  PlaceFromTop(*_subEventTimer, LEFT + TEXT - TIME, GAP + 22, {TIME, 52});
  PlaceFromTop(*_progress, LEFT, GAP + 84, {TEXT, 48});
  PlaceFromTop(*_tourEventTitle, LEFT, GAP + 144, {TEXT - TIME, 44});
  PlaceFromTop(*_mainEventTimer, LEFT + TEXT - TIME, GAP + 140, {TIME, 52});
  StyleLabel(*_tourBattleEventTitle, 46, Engine::TextAlignment::Left);
  StyleLabel(*_progress, 32, Engine::TextAlignment::Left);
  StyleLabel(*_tourEventTitle, 32, Engine::TextAlignment::Left);
  PlaceFromTop(*_restartEventButton, MARGIN + WIDTH - 380, 2 * GAP + HEIGHT, {380, 100});
  // No plate is painted between them and the map.
  Engine::SceneObject& parts = GatherParts(*this);
  PutPart(parts, {}, {});
  Engine::RectOf(parts).Stretch();
}

std::string TourTabController::GetObstacle() {
  if (!TourHelper::IsTourUnlocked()) {
    const auto unlocks = GetConfiguration<UnlockableConfiguration>();
    return Localize("IDS_TOUR_LOCKED",
                    {unlocks ? unlocks->GetUnlockableRequiredLevel(Unlockable::Tour) : int32_t(1)});
  }
  if (TourHelper::IsTourActive()) return "";
  const int64_t wait = TourHelper::GetTourUpcomingTime() - NetworkTimer::GetServerTime();
  if (wait <= 0) return Localize("IDS_TOUR_NONE");
  return Localize("IDS_TOUR_NEXT", {Timer::GetFormattedString(Orvex::TimeSpan::FromMilliseconds(wait))});
}

std::string TourTabController::DescribeState() {
  if (!TourHelper::IsTourUnlocked()) return "<sprite=lock>";
  const bool isActive = TourHelper::IsTourActive();
  const int64_t moment = isActive ? TourHelper::GetTourEndTime() : TourHelper::GetTourUpcomingTime();
  const int64_t left = moment - NetworkTimer::GetServerTime();
  if (left <= 0) return "";
  return Timer::GetFormattedString(Orvex::TimeSpan::FromMilliseconds(left),
                                   isActive ? "" : Localize("IDS_STARTS_IN"));
}

void TourTabController::OnEnabled() {
  SetLabel(*_infoBtn, "");
  _infoBtn->Owner().Get<Engine::Image>()->Colour = Engine::Hex(0x33618C);  // as the campaign's chapters
  _listeners.Add(_infoBtn->Clicked, &PopupTourInfo::Open);
  const auto restart = [] {
    if (!TourHelper::HasEnoughTimeRemaining())
      return ToasterNotificationCenter::Instance().Post("IDS_TTE_ENDING_SOON");
    TourManager& tours = TourManager::Instance();
    if (!TourHelper::HasEnoughCreaturesForReplay()) return tours.OfferMore();
    tours.IsReplayByButton = true;
    tours.OfferReplay();
  };
  _listeners.Add(_restartEventButton->Clicked, restart);
  _listeners.Add(_restartEventButton->NotInteractableOnClick, restart);
  const auto refresh = [this](const auto&...) { RefreshLayout(); };
  _listeners.Add(EventDelegate::TourSaveRetrieved, refresh);
  _listeners.Add(EventDelegate::ReloadRosterEvent, refresh);
  LiveEvents<TourBattleEvent>::Follow(_listeners, [this] { RefreshLayout(); });
  RefreshLayout();
  _entering = Start(Enter());
}

void TourTabController::OnDisabled() {
  _entering.Stop();
  _closing.Stop();
}

void TourTabController::ForgetVisit() { LocalDataManager::Instance().DeleteStoredEntry(KeyOfLastVisited()); }

void TourTabController::RefreshLayout() {
  const auto season = TourHelper::GetTourEvent();
  const auto tour = TourHelper::GetTourBattleEvent();
  if (!season || !tour) return;
  TourHelper::ShowBanner(*_bannerImage);
  _tourEventTitle->SetText(Localize("IDS_ASSAULT_EVENT_TITLE", {Localize(season->ThemeLoc)}));
  _tourBattleEventTitle->Owner().SetActive(!tour->TitleLoc.empty());
  _tourBattleEventTitle->SetText(Localize("IDS_TEAM_SUBEVENT_TITLE", {Localize(tour->TitleLoc)}));
  _mainEventTimer->CountDownTo(season);
  _subEventTimer->CountDownTo(tour);
  _progress->SetText(DescribeProgress(PlayerSave::Instance().Get<TourSave>(), *tour));
  SetupRestartButton();
}

// Who has creatures enough needs it only once he has fought. It greys when it is too late, which no event tells.
void TourTabController::SetupRestartButton() {
  const bool hasEnough = TourHelper::HasEnoughCreaturesForReplay();
  const bool hasFought = !PlayerSave::Instance().Get<TourSave>().MyCreatureHps.empty();
  const bool isOfUse = TourHelper::IsReplayEnabled() && (hasFought || !hasEnough);
  _restartEventButton->Owner().SetActive(isOfUse);
  if (!isOfUse) return;
  SetLabel(*_restartEventButton, Localize(hasEnough ? "IDS_TOUR_RESTART" : "IDS_TOUR_GET_CREATURES"));
  _restartEventButton->SetInteractable(TourHelper::HasEnoughTimeRemaining());
  _closing.Stop();
  _closing = Start([](Engine::Ref<ButtonSimpleStates> button) -> Engine::Routine {
    co_await Engine::Until([] { return !TourHelper::HasEnoughTimeRemaining(); });
    button->SetInteractable(false);
  }(_restartEventButton));
}

// Rewards come first.
Engine::Routine TourTabController::Enter() {
  co_await Engine::Until([] {
    const bool isCollecting =
        RewardCollectController::IsValid() && RewardCollectController::Instance().IsCollecting();
    return !isCollecting && IsAt(GameState::TourMap);
  });
  const auto season = TourHelper::GetTourEvent();
  const auto tour = TourHelper::GetTourBattleEvent();
  if (!season || !tour) co_return;
  if (LocalDataManager::Instance().LoadStringEntry(KeyOfLastVisited(), "") != tour->TrackingId)
    ShowIntroduction(*season, *tour);
  TourManager::Instance().OnTourEntered();
}

void TourTabController::ShowIntroduction(const TourEvent& season, const TourBattleEvent& tour) {
  LocalDataManager::Instance().SaveSingleEntry(KeyOfLastVisited(), tour.TrackingId);
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupInfo::TITLE_KEY, Localize("IDS_TTE_TRACK_BEGUN", {Localize(season.ThemeLoc)}));
  parameters->addParam(PopupInfo::MESSAGE_KEY, Localize("IDS_TTE_CREATURE_SCALING_INFO_DESC"));
  PopupManager::Instance().Show("PopupTTEScaling", parameters);
}

}  // namespace Zal
