#include "ui/widgets/bobbing_arrow.h"

#include <cmath>

#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float SIZE = 110;

}  // namespace

void BobbingArrow::ArrangeTemplate() {
  PutPart(_arrow->Owner(), {}, {SIZE, SIZE});
  _arrow->FontSize = 90;
  _arrow->Alignment = Engine::TextAlignment::Centre;
  _arrow->IsRaycastTarget = false;
  _arrow->SetText("▼");
  _arrow->Colour = Engine::Hex(0xFFC83D);
}

BobbingArrow& BobbingArrow::PutOn(const Engine::Component& target) {
  BobbingArrow& arrow = Engine::Instantiate(Engine::Template<BobbingArrow>(), &target.Owner());
  arrow.PointAt(target);
  return arrow;
}

void BobbingArrow::PointAt(const Engine::Component& target) {
  const float height = Engine::RectOf(target).Height();
  // On a card it hides nothing; the label of a button must stay free.
  const bool isCard = height > 2 * SIZE;
  PutPart(Owner(), {}, {SIZE, SIZE});
  Engine::RectOf(*this).SetAnchors({0.5f, 1}, {0.5f, 1});
  Engine::RectOf(*this).SetAnchoredPosition({0, isCard ? -SIZE / 2 : 0.3f * SIZE});
}

void BobbingArrow::OnFrame() {
  _time += GetWorld().Clock.UnscaledDelta();
  Engine::RectOf(*_arrow).SetAnchoredPosition({0, 14 * std::sin(_time * 6)});
}

}  // namespace Zal
