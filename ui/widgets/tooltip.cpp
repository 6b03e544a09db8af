#include "ui/widgets/tooltip.h"

#include <algorithm>

#include "engine/interface/automatic_layout.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/page_area.h"
#include "engine/interface/size_fitter.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "ui/widgets/tooltip_manager.h"

namespace Zal {

using Engine::RectOf;
using Engine::Vector2;

namespace {

constexpr int32_t MARGIN = 28;
constexpr float MOST_WIDTH = 700, DISTANCE = 16;
// The second tap of a double one, there where the first one was, means that one.
constexpr double DOUBLE_TAP = 0.3;  // seconds
constexpr float FINGER = 100;

}  // namespace

void Tooltip::Describe(Engine::Fields& fields) {
  fields("_title", _title);
  fields("_description", _description);
}

void Tooltip::ArrangeTemplate() {
  constexpr Engine::Colour UPPER{0.31f, 0.47f, 0.65f, 1}, LOWER{0.2f, 0.33f, 0.49f, 1};
  Owner().Add<Engine::GradientImage>().Corners = {UPPER, UPPER, LOWER, LOWER};
  Owner().Add<Engine::SizeFitter>();
  auto& column = Owner().Add<Engine::VerticalLayoutGroup>();
  column.Padding = {MARGIN, MARGIN, MARGIN, MARGIN};
  column.Spacing = 12;
  column.ControlsChildWidth = column.ExpandsChildWidth = column.ControlsChildHeight = true;
  RectOf(*this).SetAnchors({0, 0}, {0, 0});
}

void Tooltip::OnEnabled() {
  Engine::InterfaceInput& input = Engine::InterfaceInput::Of(GetWorld());
  const double begun = GetWorld().Clock.UnscaledTime();
  _listeners.Add(input.PointerDown, [this, begun, place = input.Position()](const auto& press) {
    const bool isDoubleTap = GetWorld().Clock.UnscaledTime() - begun < DOUBLE_TAP;
    if (!isDoubleTap || (press.Position - place).Length() > FINGER) Hide();
  });
}

void Tooltip::Hide() {
  if (TooltipManager::IsTooltipShown()) TooltipManager::HideTooltip();
}

void Tooltip::Show(const Engine::Component& target, const std::string& title, const std::string& text) {
  Hide();
  TooltipManager::ShowTooltip(Engine::Template<Tooltip>(), ScreenOf(target))->Explain(target, title, text);
}

Engine::SceneObject& Tooltip::ScreenOf(const Engine::Component& target) {
  Engine::SceneObject* screen = &target.Owner();
  for (Engine::SceneObject* above = screen; above; above = above->Parent()) {
    if (above->Get<Engine::Canvas>()) screen = above;
  }
  return *screen;
}

void Tooltip::Explain(const Engine::Component& target, const std::string& title, const std::string& text) {
  _title->SetText(title);
  _title->Owner().SetActive(!title.empty());
  _description->SetText(text);
  _description->Owner().SetActive(!text.empty());
  PlaceBeside(RectOf(target).WorldRectangle());
}

// Above the target; below it when there is no room beneath the top bar.
void Tooltip::PlaceBeside(const Engine::Rectangle& target) {
  const Engine::Rectangle page = Engine::PageArea(GetWorld());
  const float widest = std::max(_title->PreferredSize().X, _description->PreferredSize().X) + 2 * MARGIN;
  Engine::RectTransform& bubble = RectOf(*this);
  bubble.SetWidth(std::clamp(widest, LeastWidth(), MOST_WIDTH));
  Engine::Layout::Rebuild(*this);
  const Vector2 half = bubble.Size() * 0.5f;
  const float above = target.Top() + DISTANCE + half.Y, below = target.Bottom() - DISTANCE - half.Y;
  bubble.SetAnchoredPosition(
      {std::clamp(target.Centre().X, page.Left() + half.X + DISTANCE, page.Right() - half.X - DISTANCE),
       above + half.Y < page.Top() - page.Height * Engine::TOP_BAR_SHARE ? above : below});
}

void TooltipTrigger::OnCreated() {
  Held.Add([this] { Explain(); });
  Released.Add([] { Tooltip::Hide(); });
}

}  // namespace Zal
