#include "devtools/framework/debug_build_text.h"

#include <algorithm>

#include "devtools/framework/debug_factory.h"
#include "engine/interface/canvas.h"
#include "engine/interface/label.h"
#include "events/debug_menu_events.h"
#include "net/runtime/build_information.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

namespace {

constexpr int32_t ABOVE_THE_GAME = 18'000;
constexpr float WIDTH = 150, VERSION_HEIGHT = 44, MENUS_HEIGHT = 90;

void PutAtLeftEdge(Engine::Button& button, float up, Engine::Vector2 size) {
  Engine::RectTransform& rect = Engine::RectOf(button);
  rect.SetAnchors({0, 0.5f}, {0, 0.5f});
  rect.SetSize(size);
  rect.SetAnchoredPosition({size.X / 2, up});
}

}  // namespace

void DebugBuildText::Describe(Engine::Fields& fields) {
  fields("_versionButton", _versionButton);
  fields("_menusButton", _menusButton);
}

void DebugBuildText::ArrangeTemplate() {
  auto& canvas = Owner().Add<Engine::Canvas>();
  canvas.SetSortingLayer("Error");
  canvas.SortingOrder = ABOVE_THE_GAME;
  PutAtLeftEdge(*_versionButton, 0, {WIDTH, VERSION_HEIGHT});
  PutAtLeftEdge(*_menusButton, 80, {WIDTH, MENUS_HEIGHT});
}

void DebugBuildText::OnCreated() {
  SetLabel(*_menusButton, "Menus");
  SetLabel(*_versionButton, "");
  _versionButton->Clicked.Add([this] { CountClick(); });
  _menusButton->Clicked.Add([] { DebugFactory::Open(DebugMenuId::Cheat); });
  _menusButton->Owner().SetActive(false);
  _listeners.Add(EventDelegate::DebugMenuButtonsVisibilityToggledEvent,
                 [this](bool isVisible) { _menusButton->Owner().SetActive(isVisible); });
}

void DebugBuildText::OnDestroyed() {
  if (_menusButton) EventDelegate::FireDelDebugMenuButton(_menusButton->Owner());
}

// The version is known as soon as the network is there.
void DebugBuildText::OnFrame() {
  if (_isVersionShown || !OrvexNetWrapper::IsUsable()) return;
  const auto build = OrvexNetWrapper::GetService<OrvexNet::BuildInformation>();
  const std::string& revision = build->DevelopmentVersion;
  SetLabel(*_versionButton, "v" + build->GameVersion + (revision.empty() ? "" : " r" + revision));
  _isVersionShown = true;
}

void DebugBuildText::OnDrag(const Engine::PointerEvent& event) {
  const float present = Engine::RectOf(*_versionButton).AnchoredPosition().Y;
  const float most = Engine::RectOf(*this).Height() / 2 - MENUS_HEIGHT - VERSION_HEIGHT;
  const float up = std::clamp(present + event.Delta.Y, -most, most) - present;
  for (const auto& button : {_versionButton, _menusButton}) {
    Engine::RectTransform& rect = Engine::RectOf(*button);
    rect.SetAnchoredPosition(rect.AnchoredPosition() + Engine::Vector2{0, up});
  }
}

void DebugBuildText::CountClick() {
  if (++_clickCount < CLICK_ME_ONE_MORE_TIME) return;
  _clickCount = 0;
  DebugFactory::Instance().ToggleDebugMenuButtonsVisibility();
}

}  // namespace Zal
