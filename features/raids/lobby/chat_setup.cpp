#include "core/setup/setup.h"
#include "features/raids/lobby/popup_lobby_chat.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup LOBBY_CHAT([](Engine::World& world) { DefineScreenPopup<PopupLobbyChat>(world); });

}  // namespace Zal
