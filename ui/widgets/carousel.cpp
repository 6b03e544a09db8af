#include "ui/widgets/carousel.h"

#include <algorithm>
#include <cmath>

#include "core/tween/animate.h"
#include "engine/core/contains.h"
#include "engine/interface/arrange_part.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/pointer_trigger.h"
#include "engine/scene/world.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::RectOf;
using Engine::SceneObject;
using Engine::Vector2;

namespace {

constexpr int32_t MOST_BULLETS = 8;
constexpr float BUTTON_SIDE = 80;
constexpr float SWIPE = 15;  // what moves less is none
// Beside the items there is room for the buttons, and below them for the counter.
constexpr float SIDE_ROOM = 90, LOWER_ROOM = 56, MOST_ITEM_WIDTH = 820;

// A small round button at one side of the items, with an arrow.
void PlaceAtSide(Engine::Button& button, float side) {
  button.Owner().Add<Engine::LayoutElement>().IgnoresLayout = true;
  button.Rect().SetSize({BUTTON_SIDE, BUTTON_SIDE});
  button.Rect().SetAnchors({side, 0.5f}, {side, 0.5f});
  button.Rect().SetAnchoredPosition({(0.5f - side) * BUTTON_SIDE, 0});
}

}  // namespace

void Carousel::Describe(Engine::Fields& fields) {
  fields("_itemRoot", _itemRoot);
  fields("_prevButton", _prevButton);
  fields("_nextButton", _nextButton);
  fields("_itemCounterText", _itemCounterText);
  fields("_slideDuration", SlideDuration);
  fields("_slideDurationManualNav", SlideDurationManualNav);
  fields("_transitionDuration", TransitionDuration);
  fields("_cycles", Cycles);
}

void Carousel::ArrangeTemplate() {
  // Invisible: the items lie on no plate, but swipes reach what is there.
  Owner().Add<Engine::Image>().Colour.A = 0;
  _itemRoot->Add<Engine::Mask>();
  _itemCounterText->Owner().Add<Engine::LayoutElement>().IgnoresLayout = true;
  _itemCounterText->Rect().SetSize({600, LOWER_ROOM});
  _itemCounterText->Rect().SetAnchors({0.5f, 0}, {0.5f, 0});
  _itemCounterText->Rect().SetAnchoredPosition({0, LOWER_ROOM / 2});
  PlaceAtSide(*_prevButton, 0);
  PlaceAtSide(*_nextButton, 1);
}

void Carousel::OnCreated() {
  for (const Engine::Ref<Engine::Button>& button : {_prevButton, _nextButton}) {
    button->Rect().Automatic.Role = Engine::PartRole::Corner;
    SetLabel(*button, "");
  }
}

void Carousel::OnEnabled() {
  _listeners.Add(_prevButton->Clicked, this, &Carousel::SlidePrev);
  _listeners.Add(_nextButton->Clicked, this, &Carousel::SlideNext);
  _listeners.Add(_itemCounterText->Sibling<Engine::PointerTrigger>().On(Engine::PointerEventKind::Click),
                 this, &Carousel::OnCounterTapped);
  Reset();
}

// --- Items

void Carousel::AddItem(SceneObject& item) {
  if (Engine::Contains(_items, Engine::Ref<SceneObject>(item))) return;
  item.SetParent(&ItemRoot(), Engine::KeepPlace::Local);
  RectOf(item).SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  Engine::Ref<Engine::LayoutElement> element = item.Get<Engine::LayoutElement>();
  if (!element) element = item.Add<Engine::LayoutElement>();
  element->IgnoresLayout = true;
  _items.push_back(item);
  if (_items.size() <= 2) return Reset();
  item.SetActive(false);
  UpdateNavigation();
}

void Carousel::QueueRemoveItem(SceneObject& item) {
  if (Engine::Contains(_items, Engine::Ref<SceneObject>(item))) {
    _itemsToRemove.push_back(item);
  }
}

void Carousel::ClearItems() {
  for (const auto& item : _items) GetWorld().Destroy(*item);
  _items.clear();
  Reset();
}

// The place is as big as the biggest item, with the navigation around it.
void Carousel::FitItems() {
  Vector2 size;
  for (const auto& item : _items) {
    Engine::RectTransform& rectangle = RectOf(*item);
    if (rectangle.Automatic.ArrangesChildren) Engine::ArrangePart(rectangle, MOST_ITEM_WIDTH);
    size = {std::max(size.X, rectangle.Width()), std::max(size.Y, rectangle.Height())};
  }
  // Over those that are as wide as the page, the buttons lie.
  const float beside = size.X > MOST_ITEM_WIDTH ? 0 : 2 * SIDE_ROOM;
  RectOf(*_itemRoot).SetSize(size + Vector2{beside, LOWER_ROOM});
}

void Carousel::PlaceItem(SceneObject& item, float shift) const {
  RectOf(item).SetAnchoredPosition({shift * RectOf(*_itemRoot).Width(), LOWER_ROOM / 2});
}

void Carousel::Reset() {
  StopRoutines();
  _slideTimer = 0;
  _isSliding = false;
  _next.reset();
  _currentItemIndex = 0;
  _itemsToRemove.clear();
  for (const auto& item : _items) {
    item->SetActive(item == _items.front());
    PlaceItem(*item, 0);
  }
  UpdateNavigation();
}

void Carousel::ShowItem(int32_t index) {
  Reset();
  _items[_currentItemIndex]->SetActive(false);
  _currentItemIndex = index;
  _items.at(index)->SetActive(true);
  UpdateNavigation();
}

void Carousel::UpdateNavigation() {
  FitItems();
  const bool moves = GetItemCount() > 1;
  _prevButton->Owner().SetActive(moves && (Cycles || _currentItemIndex > 0));
  _nextButton->Owner().SetActive(moves && (Cycles || _currentItemIndex + 1 < GetItemCount()));
  std::string counter;
  if (moves && GetItemCount() > MOST_BULLETS) {
    counter = std::to_string(_currentItemIndex + 1) + "<color=#7ac8ff>/" + std::to_string(GetItemCount());
  }
  for (int32_t i = 0; moves && GetItemCount() <= MOST_BULLETS && i < GetItemCount(); i++) {
    counter += i == _currentItemIndex ? "● " : "<alpha=#55>● <alpha=#FF>";
  }
  _itemCounterText->SetText(counter);
}

// --- Moves

bool Carousel::IsCovered() const {
  const auto popup = PopupManager::IsValid() ? PopupManager::Instance().GetLastPopupOpened() : nullptr;
  return popup && !Owner().IsBelow(*popup);
}

void Carousel::OnFrame() {
  if (!Cycles || _isSliding || IsCovered() || GetItemCount() < 2) return;
  _slideTimer += GetWorld().Clock.Delta();
  if (_slideTimer >= (_manualNav ? SlideDurationManualNav : SlideDuration)) ChangeItem(Directions::right);
}

void Carousel::SlideNext() { Turn(Directions::right); }
void Carousel::SlidePrev() { Turn(Directions::left); }

// Who is quicker than the items that move sees each of them all the same.
void Carousel::Turn(Directions direction) {
  if (_isSliding && !std::exchange(_manualNav, true)) return;  // it has just moved by itself
  if (_isSliding) return void(_next = direction);
  ChangeItem(direction);
  _manualNav = true;
}

void Carousel::ChangeItem(Directions direction) {
  if (_isSliding || GetItemCount() < 2) return;
  const int32_t step = direction == Directions::left ? -1 : 1, next = _currentItemIndex + step;
  if (!Cycles && (next < 0 || next == GetItemCount())) return;
  StartSlide((next + GetItemCount()) % GetItemCount(), static_cast<float>(step));
}

void Carousel::SlideTo(int32_t index) {
  if (_isSliding || index < 0 || index >= GetItemCount() || index == _currentItemIndex) return;
  StartSlide(index, index < _currentItemIndex ? -1 : 1);
  _manualNav = true;
}

void Carousel::StartSlide(int32_t next, float side) {
  _slideTimer = 0;
  _isSliding = true;
  _manualNav = false;
  Start(Slide(next, side));
}

// Each bullet is followed by a blank.
void Carousel::OnCounterTapped(const Engine::PointerEvent& event) {
  if (GetItemCount() > MOST_BULLETS) return;
  const Engine::SceneObject& counter = _itemCounterText->Owner();
  const float place = counter.ToLocal(event.Position).X - _itemCounterText->Rect().LocalRectangle().X;
  const auto& characters = _itemCounterText->Shown().Characters;
  for (size_t i = 0; i + 1 < characters.size(); i += 2) {
    const float end = characters[i + 1].X + characters[i + 1].Width;
    if (place >= characters[i].X - characters[i + 1].Width && place < end) return SlideTo(int32_t(i / 2));
  }
}

void Carousel::OnEndDrag(const Engine::PointerEvent& event) {
  const float way = event.Position.X - event.PressPosition.X;
  if (std::abs(way) > SWIPE) {
    if (way < 0) {
      SlideNext();
    } else {
      SlidePrev();
    }
  }
}

// The next item pushes the present one out of view.
Engine::Routine Carousel::Slide(int32_t next, float side) {
  const Engine::Ref<SceneObject> leaving = _items[_currentItemIndex], entering = _items[next];
  entering->SetActive(true);
  const std::function<void(float)> move = [=, this](float progress) {
    PlaceItem(*leaving, -side * progress);
    PlaceItem(*entering, side * (1 - progress));
  };
  co_await Animate(TransitionDuration, Easing::QuadEaseInOut, move);
  leaving->SetActive(false);
  _isSliding = false;
  _currentItemIndex = next;
  RemoveQueued();
  UpdateNavigation();
  if (const auto direction = std::exchange(_next, std::nullopt)) Turn(*direction);
}

void Carousel::RemoveQueued() {
  const Engine::Ref<SceneObject> current = _items[_currentItemIndex];
  std::erase_if(_itemsToRemove, [&](const Engine::Ref<SceneObject>& item) {
    if (item == current) return false;
    std::erase(_items, item);
    if (item) GetWorld().Destroy(*item);
    return true;
  });
  _currentItemIndex = static_cast<int32_t>(std::ranges::find(_items, current) - _items.begin());
}

}  // namespace Zal
