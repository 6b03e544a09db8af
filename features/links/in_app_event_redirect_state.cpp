#include "features/links/in_app_event_redirect_state.h"

#include "commands/framework/ask.h"
#include "commands/rewards/redeem_reward.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/mission_events.h"
#include "events/notification_events.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "events/start_up_events.h"
#include "features/links/waiting_links.h"
#include "map/world/render/resident_radar_service.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/tournaments/popup_tournament_detail.h"

namespace Zal {

namespace {

constexpr double LONGEST_WAIT = 60;  // seconds, for the map

bool IsOnMap(InAppEventType type) {
  return type == InAppEventType::ESD || type == InAppEventType::Raid || type == InAppEventType::PVE;
}

Engine::World& World() { return Engine::World::Current(); }

}  // namespace

void InAppEventRedirectState::Begin() {
  EventDelegate::FireCheckDeeplink();
  const InAppLink link = World().Get<InAppLink>();
  const InAppEventType type = link.Type();
  const InAppLink::Blocker blocker = link.FindBlocker();
  if (type != InAppEventType::None && InAppLink::IsForLater(blocker)) return Done();
  WaitingLinks::Instance().Forget();
  if (type == InAppEventType::None) return Done();
  if (blocker != InAppLink::Blocker::None) return Tell(InAppLink::Explain(blocker));
  _type = type;
  _address = link.Address;
  _givesUpAt = World().Clock.Time() + LONGEST_WAIT;
  // Whoever goes elsewhere meanwhile isn't called back.
  if (!IsOnMap(_type)) return;
  const auto giveUp = [this] {
    if (std::exchange(_type, InAppEventType::None) != InAppEventType::None) Done();
  };
  _listeners.Add(EventDelegate::SnapToElement, [giveUp](int32_t page, const std::string&) {
    if (page != MainMenuIndexes::MAP_INDEX) giveUp();
  });
  ClosestObjectFocus::WhenOtherIsOpened(_listeners, giveUp);
}

void InAppEventRedirectState::End() { EventDelegate::FireDeeplinkChecked(); }

void InAppEventRedirectState::OnUpdate() {
  const bool canTurn = !MainMenuSceneManager::IsValid() || MainMenuSceneManager::Instance().CanSwitchIndex();
  if (_type == InAppEventType::None || !canTurn) return;
  if (!IsOnMap(_type)) return Redirect();
  // Nothing can be found on a map that isn't seen.
  if (ScrollRectSnap::IsValid() && ScrollRectSnap::Instance().CurrentScreen() != MainMenuIndexes::MAP_INDEX)
    return ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::MAP_INDEX, "link");
  const bool isMapThere = ResidentRadarService::Instance().IsMapComplete() && ClosestObjectFocus::IsValid();
  if (isMapThere || World().Clock.Time() >= _givesUpAt) Redirect();
}

void InAppEventRedirectState::Redirect() {
  const InAppEventType type = std::exchange(_type, InAppEventType::None);
  switch (type) {
    case InAppEventType::ESD:
    case InAppEventType::PVE:
    case InAppEventType::Raid:
      return FocusOnMap(type);
    case InAppEventType::Market:
      EventDelegate::OnSnapToElement(MainMenuIndexes::STORE_INDEX, "BottomBar");
      break;
    case InAppEventType::Lot:
      PopupTournamentDetail::GoToRunning();
      break;
    case InAppEventType::News:
      EventDelegate::FireClickMailNewsButtonHandler(PlayerInfoTab::NewsCenter2);
      break;
    case InAppEventType::Mail:
      EventDelegate::FireClickMailNewsButtonHandler(PlayerInfoTab::Mail);
      break;
    case InAppEventType::Campaign:
      EventDelegate::FireOpenMainMenu(MainMenuScene::Battle, "CampaignTabStart");
      break;
    case InAppEventType::Invitation:
      EventDelegate::FireDynamicLinkReceived(_address);
      EventDelegate::FireProcessDynamicLinks();
      break;
    case InAppEventType::Gift:
      return Redeem();
    case InAppEventType::None:
      break;
  }
  Done();
}

// He reads how it went, unless the server doesn't answer.
void InAppEventRedirectState::Redeem() {
  DoneOn(EventDelegate::DeeplinkProceed);
  DoneOn(EventDelegate::RedemptionResponseReceived);
  RedeemReward_Request request;
  request.SecretCode = InAppLink{_address}.RewardCode();
  Ask(std::move(request)).Forget();
}

// Whoever turns to something else meanwhile is left alone.
void InAppEventRedirectState::FocusOnMap(InAppEventType type) {
  if (!ClosestObjectFocus::IsValid()) return Done();
  ClosestObjectFocus& map = ClosestObjectFocus::Instance();
  const bool isRaid = type == InAppEventType::Raid;
  const auto focused = isRaid                        ? map.FocusClosestRaid()
                       : type == InAppEventType::ESD ? map.FocusClosestESD()
                                                     : map.FocusClosestPVE();
  const char* whenThereIsNone =
      isRaid ? "IDS_REDIRECT_EVENT_INACCESSIBLE_RAID" : "IDS_REDIRECT_EVENT_INACCESSIBLE_DISTANCE";
  // Who plays without GPS can't walk there.
  if (RunningGame::Current().IsPlayedWithoutGps())
    whenThereIsNone = isRaid ? "IDS_REDIRECT_EVENT_INACCESSIBLE_RAID_NO_GPS" : "IDS_GPSLESS_CHILD_OUT_RANGE";
  TellResult(weak_from_this(), focused, whenThereIsNone).Forget();
}

Engine::Task<> InAppEventRedirectState::TellResult(std::weak_ptr<BaseMainMenuSequenceState> step,
                                                   ClosestObjectFocus::Result focused,
                                                   const char* whenThereIsNone) {
  const FocusResult result = co_await focused;
  const auto waiting = std::static_pointer_cast<InAppEventRedirectState>(step.lock());
  if (!waiting) co_return;
  const bool isNone = !result.Canceled && !result.Controller;
  if (isNone) {
    waiting->Tell(Localize(whenThereIsNone));
  } else {
    waiting->Done();
  }
}

// Without a text, there is nothing to tell.
void InAppEventRedirectState::Tell(const std::string& text) {
  if (text.empty()) return Done();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupOk::DoNotLocalizeId, true);
  parameters->addParam(PopupOk::TitleId, Localize("IDS_TITLE_WELCOME"));
  parameters->addParam(PopupOk::BodyId, text);
  parameters->addParam(PopupOk::OkId, Localize("IDS_OK"));
  PopupManager::Instance().Show(PopupOk::POPUP_ID, parameters);
  _listeners.Add(EventDelegate::ClosePopup, [this](const std::string& popup) {
    if (popup == PopupOk::POPUP_ID) Done();
  });
}

}  // namespace Zal
