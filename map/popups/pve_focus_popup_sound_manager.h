// Four sounds of the view of a challenge: whoever wants one raises EventDelegate::FirePlayPvESound. Stands on the view.
#pragma once
#include "engine/scene/component.h"
#include "map/forward.h"

namespace Zal {

enum class PvEFocusPopupSound : int32_t { ChallengeIsLocked, EnterBattle, GenericTap, Retry };

class PvEFocusPopupSoundManager : public Engine::Component {
 private:
  void OnEnabled() override;
};

}  // namespace Zal
