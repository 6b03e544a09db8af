#include "core/setup/setup.h"

#include "ui/popups/popup_extension.h"
#include "ui/popups/popup_interface.h"
#include "ui/shell/ui_canvas.h"
#include "ui/team_selection/pve_team_select_controller.h"

namespace Zal {

// A whole screen, not a dialog.
const Setup TEAM_SELECTION([](Engine::World& world) {
  world.Get<Engine::Templates>().Define(std::string(PveTeamSelectController::POPUP_ID),
                                        [](Engine::SceneObject& root) {
                                          root.Add<Engine::Canvas>().SetSortingLayer("Popup");
                                          root.Add<Engine::CanvasGroup>();
                                          root.Add<UiCanvas>();
                                          root.Add<PopupInterface>();
                                          root.Add<PopupExtension>();
                                          root.Add<PveTeamSelectController>();
                                        });
});

}  // namespace Zal
