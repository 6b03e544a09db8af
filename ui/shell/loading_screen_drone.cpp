#include "ui/shell/loading_screen_drone.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/drone_configuration.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

constexpr const char* NORMAL_TIPS[] = {"IDS_DRONE_TIP_1", "IDS_DRONE_TIP_2", "IDS_DRONE_TIP_3"};

}  // namespace

void LoadingScreenDrone::ShowTip() {
  const auto drone = DataManager::Instance().Data.DroneConfigurationManager.Get();
  if (drone && drone->IsInUnlimitedDrone()) {
    _tipText->SetText(Localize("IDS_DRONE_FTUE_COLLECT_DNA_CAP", {drone->GetUnlimitedDroneDnaCap()}));
  } else {
    _tipText->SetText(Localize(NORMAL_TIPS[GetWorld().Random.Range(0, int32_t(std::size(NORMAL_TIPS)))]));
  }
}

void LoadingScreenDrone::ShowGoals() { _tipText->SetText(GetWorld().Get<HuntGoals>().Text); }

}  // namespace Zal
