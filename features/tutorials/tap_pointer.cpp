#include "features/tutorials/tap_pointer.h"

#include <cmath>
#include <utility>

#include "engine/interface/selectable.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

class BobbingArrow : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_arrow", _arrow); }
  void ArrangeTemplate() override {
    PutPart(_arrow->Owner(), {}, {SIZE, SIZE});
    _arrow->FontSize = 90;
    _arrow->Alignment = Engine::TextAlignment::Centre;
    _arrow->IsRaycastTarget = false;
    _arrow->SetText("▼");
    _arrow->Colour = Engine::Hex(0xFFC83D);
  }
  void PointAt(const Engine::Component& target) {
    const float height = Engine::RectOf(target).Height();
    // On a card it hides nothing; the label of a button must stay free.
    const bool isCard = height > 2 * SIZE;
    PutPart(Owner(), {}, {SIZE, SIZE});
    Engine::RectOf(*this).SetAnchors({0.5f, 1}, {0.5f, 1});
    Engine::RectOf(*this).SetAnchoredPosition({0, isCard ? -SIZE / 2 : 0.3f * SIZE});
  }

 private:
  static constexpr float SIZE = 110;
  void OnFrame() override {
    _time += GetWorld().Clock.UnscaledDelta();
    Engine::RectOf(*_arrow).SetAnchoredPosition({0, 14 * std::sin(_time * 6)});
  }

  Engine::Ref<Engine::Text> _arrow;
  float _time = 0;
};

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
  if (arrow == Arrow::Hidden) return;
  auto& shown = Engine::Instantiate(Engine::Template<BobbingArrow>(), &target.Owner());
  shown.PointAt(target);
  _arrow = shown;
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
