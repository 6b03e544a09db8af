#include "session/login/not_enough_space_on_demand_manager.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "events/start_up_events.h"
#include "session/login/login_manager.h"
#include "ui/popups/generic/popup_not_enough_space.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

void ShowPopup() {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupNotEnoughSpace::MESSAGE_KEY, Localize("IDS_DISK_SPACE_POPUP_ONDEMAND_DESC"));
  parameters->addParam(PopupNotEnoughSpace::OK_ACTION_KEY, [] { LoginManager::Instance().ReloadGame(); });
  PopupManager::Instance().Show(PopupNotEnoughSpace::POPUP_ID, parameters);
}

}  // namespace

void NotEnoughSpaceOnDemandManager::OnEnabled() {
  _listeners.Add(EventDelegate::SpaceIsNotEnough, &ShowPopup);
}

}  // namespace Zal
