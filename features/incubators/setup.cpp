#include "core/setup/setup.h"

#include "analytics/hub/tracking_words.h"
#include "events/incubator_events.h"
#include "features/incubators/popup_incubator.h"
#include "features/incubators/popup_incubator_xray_info.h"
#include "features/incubators/popup_mystery_odds.h"
#include "features/rewards/lists/reward_preview.h"
#include "session/player/game_answers.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

// Of a list that has no words of its own: lists of rewards are everywhere.
const char* PresentContext() {
  switch (GameStateController::IsValid() ? GameStateController::Instance().GetState() : GameState::None) {
    case GameState::CharacterSheet:
      return TrackingContextType::Lab;
    case GameState::Drone:
      return TrackingContextType::Drone;
    case GameState::MatchMaking:
    case GameState::Battle:
    case GameState::ArenaInfo:
    case GameState::CampaignMap:
    case GameState::TourMap:
      return TrackingContextType::Battle;
    case GameState::IsleOfTrial:
    case GameState::IotDrone:
    case GameState::IsleOfTrialHard:
      return TrackingContextType::IOT;
    default:
      break;
  }
  constexpr const char* PAGES[] = {TrackingContextType::Market, TrackingContextType::Lab,
                                   TrackingContextType::Geoloc, TrackingContextType::Battle,
                                   TrackingContextType::Social};
  const int32_t page = ScrollRectSnap::IsValid() ? ScrollRectSnap::Instance().CurrentScreen() : -1;
  return page >= 0 && page < std::ssize(PAGES) ? PAGES[page] : TrackingContextType::Misc;
}

}  // namespace

const Setup INCUBATORS([](Engine::World& world) {
  DefinePopup<PopupIncubator>(world);
  DefinePopup<PopupIncubatorXRayInfo>(world);
  DefinePopup<PopupMysteryOdds>(world);
  Answer<&RunningGame::OpenIncubatorPreview>([](const Ptr<RewardData>& incubator) {
    const auto shown = incubator.As<RewardIncubatorV2Data>();
    const RewardPlace& list = Engine::World::Current().Get<RewardPlace>();
    PopupIncubator::OpenPreview(shown, -1, list.SoldAs);
    if (!shown) return;
    EventDelegate::FireOnIncubatorInspectedEvent(
        shown->DevName, "", list.Context ? list.Context : PresentContext(),
        list.SubContext ? list.SubContext : TrackingSubContextType::MissingData);
  });
});

}  // namespace Zal
