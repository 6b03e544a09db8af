#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/sanctuaries/interface/character_sheet_sanctuary_controller.h"
#include "features/sanctuaries/interface/sanctuary_state.h"
#include "features/sanctuaries/interface/sanctuary_ui_controller.h"
#include "features/sanctuaries/scene/sanctuary_scene_sounds.h"

namespace Zal {

const Setup SANCTUARY_SCENES([](Engine::World& world) {
  DefineGameState<Sanctuary_State>(world, GameState::Sanctuary);
  DefineSheetSection<CharacterSheetSanctuaryController>(world, SheetPlace::GenericDna);
  DefineScene<SanctuaryUiController>(world, SanctuaryUiController::SCENE);
  DefineScene<SanctuarySceneController, SanctuarySceneSounds>(world,
                                                              SanctuarySceneController::SCENE_NAME_DAYTIME);
  DefineScene<SanctuarySceneController, SanctuarySceneSounds>(world,
                                                              SanctuarySceneController::SCENE_NAME_NIGHTTIME);
});

}  // namespace Zal
