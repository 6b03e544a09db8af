#include "features/battle_incubators/battle_incubator_timer.h"

#include <algorithm>
#include <limits>

#include "commands/battle_incubators/battle_incubator.h"
#include "engine/interface/layout_element.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

void BattleIncubatorTimer::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().IgnoresLayout = true;
  const auto time = Owner().GetBelow<Engine::Text>(Engine::Search::All);
  PlacePart(*time, {0, 0, WIDTH, HEIGHT});
  StyleLabel(*time, 26, Engine::TextAlignment::Centre);
}

void BattleIncubatorTimer::OnFirstFrame() { Engine::RectOf(*this).SetSize({WIDTH, HEIGHT}); }

void BattleIncubatorTimer::OnFrame() {
  constexpr int64_t NONE = std::numeric_limits<int64_t>::max();
  const int64_t now = NetworkTimer::GetServerTime();
  int64_t soonest = NONE;
  for (const auto& incubator : PlayerSave::Instance().Get<BattleIncubatorSave>().BattleIncubatorList) {
    if (incubator->IncubatorState() >= BattleIncubator::State::Unlocked)
      soonest = std::min(soonest, incubator->SecondsLeft(now));
  }
  IsActive = soonest != NONE;
  // A banner of the tab's badge takes the same place.
  const bool isCovered =
      CallToActionHelper::HasUnreadOfLevel(CallToActionId::Battle, CallToAction::LevelType::Special);
  Owner().LocalScale = IsActive && !isCovered ? Engine::Vector3{1, 1, 1} : Engine::Vector3{};
  if (!IsActive) return;
  UpdateState(soonest);
  OverheadTimer::OnFrame();
}

}  // namespace Zal
