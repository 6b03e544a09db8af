#include "features/tutorials/tap_pointer.h"

#include <utility>

#include "engine/interface/selectable.h"
#include "engine/scene/world.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/bobbing_arrow.h"

namespace Zal {

namespace {

// Buttons look as if they could be tapped only when they can.
void ShowStates(Engine::SceneObject& target) {
  for (const auto& selectable : target.GetAllBelow<Engine::Selectable>()) selectable->ShowState();
}

}  // namespace

TapPointer::TapPointer(const Engine::Component& target, Arrow arrow) {
  _hadGroup = bool(_group = target.Owner().Get<Engine::CanvasGroup>());
  if (!_hadGroup) _group = UIManager::IgnoreParentCanvas(target.Owner());
  _ignoredParents = _hadGroup && std::exchange(_group->IgnoresParentGroups, true);
  ShowStates(target.Owner());
  if (arrow == Arrow::Shown) _arrow = BobbingArrow::PutOn(target);
}

TapPointer::~TapPointer() {
  if (!Engine::World::Exists()) return;
  Engine::World& world = Engine::World::Current();
  if (_arrow) world.Destroy(_arrow->Owner());
  if (!_group) return;
  _group->IgnoresParentGroups = _ignoredParents;
  ShowStates(_group->Owner());
  if (!_hadGroup) world.Destroy(*_group);
}

}  // namespace Zal
