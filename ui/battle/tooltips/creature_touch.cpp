#include "ui/battle/tooltips/creature_touch.h"

#include <utility>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/rendering/camera.h"
#include "engine/scene/world.h"
#include "events/battle_playback_events.h"
#include "events/health_bar_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/widgets/tooltip_manager.h"

namespace Zal {

using namespace BattleParts;

void CreatureTouch::Describe(Engine::Fields& fields) {
  fields("_face", _face, Engine::OnSameObject{});
  fields("_hold", _hold, Engine::OnSameObject{});
}

void CreatureTouch::ArrangeTemplate() {
  PutPart(Owner(), {}, {});
  RectOf(*this).Stretch();
  _face->SetAlpha(0);
  _face->IsRaycastTarget = true;
}

void CreatureTouch::OnEnabled() {
  const auto tell = [this] {
    const auto creature = FindCreatureAt(Engine::InterfaceInput::Of(GetWorld()).Position());
    if (creature) EventDelegate::FireHealthBarClickedEvent(creature);
  };
  _listeners.Add(_hold->Held, tell);
  // Who taps while others act only wants them to go on. So what a tap has opened goes with the time for the choice.
  _listeners.Add(_hold->Tapped, [this, tell] {
    _hasTapped =
        MatchController::IsValid() && MatchController::Instance().CurrentPhase() == MatchPhase::ActionChoice;
    if (_hasTapped) tell();
  });
  _listeners.Add(EventDelegate::OnIntendedPhaseChanged, [this](MatchPhase, MatchPhase) {
    if (std::exchange(_hasTapped, false) && TooltipManager::IsTooltipShown()) TooltipManager::HideTooltip();
  });
}

Engine::Ref<Unit> CreatureTouch::FindCreatureAt(Vector2 point) const {
  constexpr float HEIGHTS[] = {1.6f, 2.2f, 3.0f};  // of bodies, by their size
  const auto camera = Engine::Camera::Main(GetWorld());
  if (!camera || !MatchController::IsValid()) return nullptr;
  const Vector2 screen = Engine::InterfaceSystem::Of(GetWorld()).ScreenSize;
  Engine::Ref<Unit> found;
  float nearest = 1e6f;
  for (const auto& unit : MatchController::Instance().GetUnitsOnBoard()) {
    const Engine::Vector3 feet = unit->Owner().Position();
    const Engine::Vector3 low = camera->WorldToView(feet);
    const Engine::Vector3 high =
        camera->WorldToView(feet + Engine::Vector3(0, HEIGHTS[static_cast<int32_t>(unit->GetSize())], 0));
    if (low.Z <= 0) continue;
    const Vector2 middle{low.X * screen.X, (low.Y + high.Y) / 2 * screen.Y};
    const float radius = (high.Y - low.Y) * screen.Y * 0.7f;
    const float distance = (point - middle).Length();
    if (distance > radius || distance / radius > nearest) continue;
    nearest = distance / radius;
    found = unit;
  }
  return found;
}

}  // namespace Zal
