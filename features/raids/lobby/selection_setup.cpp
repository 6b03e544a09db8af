#include "core/setup/setup.h"
#include "features/raids/lobby/popup_lobby_select_dino_to_add.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup RAID_SELECTION([](Engine::World& world) { DefineScreenPopup<PopupLobbySelectDinoToAdd>(world); });

}  // namespace Zal
