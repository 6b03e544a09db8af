#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/login/not_enough_space_on_demand_manager.h"
#include "session/login/popup_ban.h"
#include "session/login/popup_internet_disconnected.h"
#include "session/login/popup_network_error.h"
#include "session/login/predownload_tracker.h"
#include "session/player/game_answers.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup LOGIN([](Engine::World& world) {
  DefineManager<NotEnoughSpaceOnDemandManager>(world);
  DefineManager<PredownloadTracker>(world);
  DefinePopup<PopupBan>(world);
  DefinePopup<PopupInternetDisconnected>(world);
  DefinePopup<PopupNetworkError>(world);
  Answer<&RunningGame::AccountId>(
      [] { return OrvexNetWrapper::IsUsable() ? LoginManager::Instance().AccountId() : 0; });
});

}  // namespace Zal
