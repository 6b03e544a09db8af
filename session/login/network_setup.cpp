#include "core/setup/setup.h"
#include "session/login/popup_internet_disconnected.h"
#include "session/login/popup_network_error.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup NETWORK_POPUPS([](Engine::World& world) {
  DefinePopup<PopupInternetDisconnected>(world);
  DefinePopup<PopupNetworkError>(world);
});

}  // namespace Zal
