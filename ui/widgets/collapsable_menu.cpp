#include "ui/widgets/collapsable_menu.h"

#include "core/tween/animate.h"
#include "engine/interface/arrange_part.h"
#include "engine/interface/canvas.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/label.h"
#include "engine/interface/text.h"

namespace Zal {

namespace {

constexpr float OPENING_TIME = 0.4f;

}  // namespace

void CollapsableMenu::Describe(Engine::Fields& fields) {
  fields("_collapseButton", _collapseButton);
  fields("_collapsableZone", _collapsableZone);
  fields("_content", _content, Engine::LeftEmpty{});
  fields("_isOpen", _isOpen);
}

void CollapsableMenu::ArrangeTemplate() {
  _collapsableZone->Add<Engine::Mask>();
  _content = _collapsableZone->AddChild("Content");
  Engine::RectOf(*_content);
}

// The button is the section's head: a line of text, so that what is in the section counts.
void CollapsableMenu::OnCreated() {
  _collapseButton->Rect().Automatic.Role = Engine::PartRole::Tab;
  _collapseButton->Rect().SetSize({820, 84});
  _collapseButton->Owner().Get<Engine::Graphic>()->SetAlpha(0);
  const auto title = _collapseButton->Owner().GetBelow<Engine::Text>(Engine::Search::All);
  title->FontSize = 44;
  title->Alignment = Engine::TextAlignment::Left;
}

void CollapsableMenu::SetTitle(const std::string& title) {
  _title = title;
  ShowState();
}

void CollapsableMenu::OnEnabled() {
  _listeners.Add(_collapseButton->Clicked, [this] { SetOpen(!_isOpen); });
  _collapsableZone->SetActive(_isOpen);
  ShowState();
}

void CollapsableMenu::OnDisabled() {
  Engine::RectOf(*_collapsableZone).Automatic.Size = Engine::RectOf(*_collapsableZone).SizeDelta();
}

void CollapsableMenu::ShowState() {
  SetLabel(*_collapseButton, (_isOpen ? "<sprite=fold> " : "<sprite=unfold> ") + _title);
}

void CollapsableMenu::SetOpen(bool isOpen) {
  if (_isOpen == isOpen) return;
  _isOpen = isOpen;
  ShowState();
  StopRoutines();
  if (IsActiveAndEnabled()) Start(Unfold(isOpen));
}

// While it moves, the height is its own; at rest the layout decides.
Engine::Routine CollapsableMenu::Unfold(bool isOpen) {
  _collapsableZone->SetActive(true);
  Engine::RectTransform& zone = Engine::RectOf(*_collapsableZone);
  const float full = Engine::ArrangePart(Engine::RectOf(*_content), zone.Width()).Y;
  const std::function<void(float)> show = [&zone, full, isOpen](float progress) {
    zone.SetHeight(full * (isOpen ? progress : 1 - progress));
  };
  co_await Animate(OPENING_TIME, Easing::QuadEaseOut, show);
  zone.Automatic.Size = zone.SizeDelta();
  Engine::InterfaceSystem::Of(GetWorld()).HasChanged = true;
  _collapsableZone->SetActive(isOpen);
}

}  // namespace Zal
