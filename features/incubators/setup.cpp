#include "core/setup/setup.h"

#include "features/incubators/popup_incubator.h"
#include "features/incubators/popup_incubator_xray_info.h"
#include "features/incubators/popup_mystery_odds.h"
#include "session/player/game_answers.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup INCUBATORS([](Engine::World& world) {
  DefinePopup<PopupIncubator>(world);
  DefinePopup<PopupIncubatorXRayInfo>(world);
  DefinePopup<PopupMysteryOdds>(world);
  Answer<&RunningGame::OpenIncubatorPreview>([](const Ptr<RewardData>& incubator) {
    PopupIncubator::OpenPreview(incubator.As<RewardIncubatorV2Data>());
  });
});

}  // namespace Zal
