#include "features/links/waiting_links.h"

#include "commands/account/get_player_status.h"
#include "data/framework/running_game.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/game_state_events.h"
#include "events/player_events.h"
#include "events/start_up_events.h"
#include "features/links/in_app_link.h"
#include "net/runtime/deep_link.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/above_menu.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

void WaitingLinks::OnCreated() {
  _listeners.Add(EventDelegate::PlayerStatusRetrieved,
                 [this](const Ptr<GetPlayerStatus_Response>&) { OnPlayerThere(); });
}

// Whoever logs in first is the one for whom a new link has come.
void WaitingLinks::OnPlayerThere() {
  InAppLink& link = GetWorld().Get<InAppLink>();
  const int64_t account = RunningGame::Current().AccountId();
  if (account == link.Account) return;
  _links.Load(account);
  if (link.Account == 0 && !link.Address.empty()) Keep(link.Address);
  link = {_links.Items.empty() ? "" : _links.Items.front(), account};
}

// Wherever he wanted to go before, he has thought better of it. Gifts and invitations wait for their turn.
void WaitingLinks::Keep(const std::string& address) {
  std::erase_if(_links.Items, [&address](const std::string& earlier) {
    const InAppEventType type = InAppLink{earlier}.Type();
    return earlier == address || (type != InAppEventType::Gift && type != InAppEventType::Invitation);
  });
  _links.Items.insert(_links.Items.begin(), address);
  _links.Save();
}

// One that comes earlier than the player waits for him with the device.
void WaitingLinks::OnFrame() {
  LeaveForMenu();
  InAppLink& link = GetWorld().Get<InAppLink>();
  if (GetWorld().Get<Engine::Device>().OpenedByUrl.empty() || link.Account == 0) return;
  constexpr double SECOND_TAP = 10;  // seconds: later, he wants to be led there again
  const std::string address = OrvexNet::DeepLink::Consume().RawUrl;
  if (address == _followed.Address && GetWorld().Clock.UnscaledTime() - _followed.Time < SECOND_TAP) return;
  if (InAppLink{address}.Type() == InAppEventType::None) return;
  link.Address = address;
  Keep(address);
  EventDelegate::FireCheckDeeplink();
}

// The main menu follows links.
void WaitingLinks::LeaveForMenu() {
  const bool isLeaving = GameStateController::Instance().MainMenuScene == MainMenuScene::Radar;
  if (!isLeaving && IsOneDue() && CanLeaveForMenu())
    EventDelegate::FireOpenMainMenu(MainMenuScene::Radar, "link");
}

bool WaitingLinks::IsOneDue() {
  const InAppLink& link = Engine::World::Current().Get<InAppLink>();
  const auto& isSeeingRewards = GetPlayerStatus_Request::IsCollectingRewards;
  return !link.Address.empty() && !PopupManager::Instance().IsPopupOpen() &&
         !(isSeeingRewards && isSeeingRewards()) && !UIManager::Instance().IsInputsAllBlocked() &&
         !InAppLink::IsForLater(link.FindBlocker());
}

void WaitingLinks::Forget() {
  std::string& present = GetWorld().Get<InAppLink>().Address;
  if (present.empty()) return;
  _followed = {std::exchange(present, ""), GetWorld().Clock.UnscaledTime()};
  if (std::erase(_links.Items, _followed.Address) > 0) _links.Save();
  // Days later, nobody would know why he is led there.
  if (!_links.Items.empty()) present = _links.Items.front();
}

}  // namespace Zal
