#include "core/setup/setup.h"

#include "features/tutorials/dialogs/popup_tutorial_gamer_id_dialog.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup TUTORIAL_DIALOGS([](Engine::World& world) {
  DefineScreenPopup<PopupTutorialDialog>(world);
  DefineScreenPopup<PopupTutorialGamerIdDialog>(world);
});

}  // namespace Zal
