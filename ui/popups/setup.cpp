#include "core/setup/setup.h"

#include "session/player/game_answers.h"
#include "ui/popups/popup_manager.h"

namespace Zal {
namespace {

const Setup POPUPS([](Engine::World&) {
  Answer<&RunningGame::ShowPopup>([](std::string_view popupId, const Engine::Ptr<Parameters>& parameters) {
    PopupManager::Instance().Show(std::string(popupId), parameters);
  });
});

}  // namespace
}  // namespace Zal
