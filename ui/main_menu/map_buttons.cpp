#include "ui/main_menu/map_buttons.h"

#include <algorithm>

#include "core/util/localize.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "events/reward_events.h"

namespace Zal {

namespace {

constexpr float REFRESH_INTERVAL = 0.5f;

// The engine finds a symbol for each by its name.
struct Names {
  const char* Button;
  const char* Badge;
};
constexpr std::array<Names, static_cast<size_t>(MapButtonPlace::Count)> NAMES = {{
    {"_eventButton", "_eventBadge"},
    {"_heartButton", "_heartBadge"},
    {"_teamButton", "_teamBadge"},
    {"_guideButton", "_guideBadge"},
    {"_passButton", "_passBadge"},
    {"_missionsButton", "_missionsBadge"},
    {"_calendarButton", "_calendarBadge"},
    {"_giftButton", "_giftBadge"},
    {"_packageButton", "_packageBadge"},
    {"_compassButton", "_compassBadge"},
    {"_chatButton", "_chatBadge"},
    {"_mailButton", "_mailBadge"},
    {"_inventoryButton", "_inventoryBadge"},
    {"_storeButton", "_storeBadge"},
}};

constexpr const char *CAPTION = "Caption", *LAYER = "MenuOverlay";

bool IsInMenu(size_t place) { return place >= static_cast<size_t>(MapButtonPlace::Compass); }
// Together with the menu they would reach up to the tiles in the sky.
bool GivesWayToMenu(size_t place) {
  return place >= static_cast<size_t>(MapButtonPlace::Guide) &&
         place <= static_cast<size_t>(MapButtonPlace::Missions);
}

// It hangs on the button's lower edge, in the gap before the next row: whose it is must be clear.
Engine::SceneObject& AddCaption(Engine::SceneObject& button) {
  Engine::SceneObject& object = button.AddChild(CAPTION);
  auto& canvas = object.Add<Engine::Canvas>();
  canvas.OverridesSorting = true;
  canvas.SetSortingLayer(LAYER);
  canvas.SortingOrder = 1;
  auto& plate = object.Add<Engine::GradientImage>();
  plate.IsRaycastTarget = false;
  object.Add<Engine::LayoutElement>().IgnoresLayout = true;
  plate.Rect().SetAnchors({0.5f, 0}, {0.5f, 0});
  plate.Rect().SetAnchoredPosition({0, -2});
  plate.Rect().SetSize({150, 36});
  auto& text = object.AddChild("Text").Add<Engine::Text>();
  text.Rect().Stretch(2);
  text.Alignment = Engine::TextAlignment::Centre;
  text.FontSize = 28;
  text.IsBold = true;
  text.IsRaycastTarget = false;
  return object;
}

}  // namespace

void MapButtons::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  for (size_t i = 0; i < COUNT; ++i) {
    fields(NAMES[i].Button, _buttons[i]);
    fields(NAMES[i].Badge, _badges[i]);
  }
  fields("_foldButton", _foldButton);
  fields("_foldBadge", _foldBadge);
}

void MapButtons::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer(LAYER);
  for (size_t i = 0; i < COUNT; ++i) _badges[i]->PutOn(*_buttons[i], {});
}

// Its badge belongs to no button: a tap shows what is new, and nothing of that has been seen yet.
void MapButtons::PrepareMenu() {
  SetLabel(*_foldButton, Localize("IDS_MAP_MORE"));
  _foldButton->Clicked.Add([this] { SetUnfolded(!_isUnfolded); });
  _foldBadge->Owner().SetParent(&_foldButton->Owner(), Engine::KeepPlace::Local);
  Engine::RectTransform& badge = Engine::RectOf(*_foldBadge);
  badge.Automatic.Role = Engine::PartRole::Badge;
  badge.SetAnchors(_foldBadge->Anchor, _foldBadge->Anchor);
  badge.SetAnchoredPosition(_foldBadge->Offset);
}

void MapButtons::OnCreated() {
  for (const auto& [place, button] : GetWorld().Get<MapButtonDefinitions>().ByPlace) {
    const auto i = static_cast<size_t>(place);
    SetLabel(*_buttons[i], Localize(button.TextKey));
    _buttons[i]->Clicked.Add([this, open = button.Open] {
      SetUnfolded(false);
      open();
    });
    _badges[i]->Ids = button.Badges;
    if (IsInMenu(i)) std::ranges::copy(button.Badges, std::back_inserter(_foldBadge->Ids));
  }
  PrepareMenu();
  // Whoever turns to the map again is done with the menu, and what waits for a free map needn't wait for it.
  _listeners.Add(Engine::InterfaceInput::Of(GetWorld()).PointerDown,
                 [this](const Engine::PointerEvent& press) {
                   if (!press.Under || !press.Under->IsBelow(Owner())) SetUnfolded(false);
                 });
  _listeners.Add(EventDelegate::SetMailNewsButtonInteractable,
                 [this](bool canOpen) { SetInteractable(canOpen, false); });
  _listeners.Add(EventDelegate::SetInventoryButtonInteractable,
                 [this](bool canOpen) { SetInteractable(canOpen, true); });
  _hud.Watch([this] { Refresh(); });
  Refresh();
}

void MapButtons::OnDestroyed() { _hud.Stop(); }

void MapButtons::OnFrame() {
  _untilRefresh -= GetWorld().Clock.UnscaledDelta();
  if (_untilRefresh > 0) return;
  _untilRefresh = REFRESH_INTERVAL;
  Refresh();
}

void MapButtons::Refresh() {
  const auto& defined = GetWorld().Get<MapButtonDefinitions>().ByPlace;
  for (size_t i = 0; i < COUNT; ++i) {
    const auto button = defined.find(static_cast<MapButtonPlace>(i));
    const bool isThere = button != defined.end() && button->second.IsThere();
    _buttons[i]->Owner().SetActive(isThere && !(_isUnfolded ? GivesWayToMenu(i) : IsInMenu(i)));
    if (isThere) ShowCaption(*_buttons[i], button->second);
  }
  _foldBadge->Owner().SetActive(!_isUnfolded);
  Owner().SetActive(_hud.IsShown());
}

void MapButtons::SetUnfolded(bool isUnfolded) {
  if (std::exchange(_isUnfolded, isUnfolded) == isUnfolded) return;
  _open = isUnfolded ? OpenPanel([this] { SetUnfolded(false); }) : OpenPanel();
  Refresh();
}

void MapButtons::ShowCaption(const Engine::Button& button, const MapButton& defined) {
  const std::string caption = defined.Caption();
  Engine::Ref<Engine::SceneObject> plate = button.Owner().FindChild(CAPTION);
  if (!plate && caption.empty()) return;
  if (!plate) plate = AddCaption(button.Owner());
  plate->SetActive(!caption.empty());
  constexpr Engine::Colour DARK = Engine::Hex(0x14263F), URGENT = Engine::Hex(0xB3261E);
  const Engine::Colour& colour = defined.IsUrgent() ? URGENT : DARK;
  plate->Get<Engine::GradientImage>()->Corners = {colour, colour, colour, colour};
  const auto text = plate->GetBelow<Engine::Text>(Engine::Search::All);
  if (text->GetText() == caption) return;
  text->SetText(caption);
  // No wider than it must be: the next row's badges are beside it.
  plate->Get<Engine::GradientImage>()->Rect().SetWidth(text->PreferredSize().X + 28);
}

void MapButtons::SetInteractable(bool canOpen, bool isInventory) {
  for (size_t i = 0; i < COUNT; ++i) {
    if (isInventory == (static_cast<MapButtonPlace>(i) == MapButtonPlace::Inventory))
      _buttons[i]->SetInteractable(canOpen);
  }
}

Engine::Ref<Engine::Button> MapButtons::Find(MapButtonPlace place) {
  if (IsInMenu(static_cast<size_t>(place))) SetUnfolded(true);
  if (GivesWayToMenu(static_cast<size_t>(place))) SetUnfolded(false);
  const auto& button = _buttons[static_cast<size_t>(place)];
  return button->IsActiveAndEnabled() ? button : nullptr;
}

}  // namespace Zal
