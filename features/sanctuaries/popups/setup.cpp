#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/sanctuaries/popups/popup_sanctuary_returning_creatures.h"
#include "features/sanctuaries/popups/popup_sanctuary_select_dino_to_add.h"
#include "features/sanctuaries/popups/popup_sanctuary_tutorial.h"
#include "features/sanctuaries/popups/returned_creatures_watch.h"
#include "ui/popups/popup_extension.h"
#include "ui/popups/popup_interface.h"
#include "ui/popups/popup_templates.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

const Setup SANCTUARY_POPUPS([](Engine::World& world) {
  DefinePopup<PopupSanctuaryReturningCreatures>(world);
  DefinePopup<PopupSanctuaryTutorial>(world);
  // A whole screen, not a dialog
  world.Get<Engine::Templates>().Define(std::string(PopupSanctuarySelectDinoToAdd::POPUP_ID),
                                        [](Engine::SceneObject& root) {
                                          root.Add<Engine::Canvas>().SetSortingLayer("Popup");
                                          root.Add<Engine::CanvasGroup>();
                                          root.Add<UiCanvas>();
                                          root.Add<PopupInterface>();
                                          root.Add<PopupExtension>();
                                          root.Add<PopupSanctuarySelectDinoToAdd>();
                                        });
  DefineManager<ReturnedCreaturesWatch>(world);
});

}  // namespace Zal
