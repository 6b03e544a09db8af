#include "ui/widgets/badges/call_to_action_notification.h"

#include <algorithm>
#include <set>

#include "core/tween/animate.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "engine/interface/button.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/toggle.h"
#include "engine/painter/theme.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Colour;

namespace {

constexpr size_t MAX_NOTIFICATIONS = 99;

struct HiddenCategories {
  std::set<CallToActionId::IdType> All;
  Engine::Event<> Changed;
};
HiddenCategories& Hidden() { return Engine::World::Current().Get<HiddenCategories>(); }

Colour ColourOf(CallToAction::LevelType level) {
  switch (level) {
    case CallToAction::LevelType::CallToAction:
      return Engine::Theme::RISKY.Bottom;
    case CallToAction::LevelType::Collectable:
      return Engine::Theme::GO.Bottom;
    default:
      return Engine::Theme::PLAIN.Bottom;
  }
}

}  // namespace

// --- The template

void CallToActionNotification::Describe(Engine::Fields& fields) {
  fields("_control", _control, Engine::LeftEmpty{});
  fields("_canvasGroup", _canvasGroup, Engine::OnSameObject{});
  fields("_image", _image, Engine::OnSameObject{});
  fields("_text", _text);
  fields("_display", Display);
  fields("_ids", Ids);
  fields("_overrideState", OverrideState);
  fields("_anchor", Anchor);
  fields("_offset", Offset);
}

void CallToActionNotification::ArrangeTemplate() {
  Sibling<Engine::LayoutElement>().IgnoresLayout = true;
  _image->Rect().SetSize({SIDE, SIDE});
  _image->IsRaycastTarget = _text->IsRaycastTarget = false;
  _text->Rect().Stretch();
  _text->Alignment = Engine::TextAlignment::Centre;
  _text->FontSize = 30;
  _text->IsBold = true;
}

void CallToActionNotification::PutOn(Engine::Selectable& control, std::vector<CallToActionId> ids) {
  _control = control;
  Ids = std::move(ids);
}

void CallToActionNotification::Hide(CallToActionId::IdType category) {
  if (Hidden().All.insert(category).second) Hidden().Changed.Raise();
}

void CallToActionNotification::Show(CallToActionId::IdType category) {
  if (Hidden().All.erase(category) > 0) Hidden().Changed.Raise();
}

// --- The badge at work

void CallToActionNotification::OnFirstFrame() {
  if (!_control) return;
  Owner().SetParent(&_control->Owner(), Engine::KeepPlace::Local);
  _image->Rect().Automatic.Role = Engine::PartRole::Badge;  // whatever it is called
  _image->Rect().SetAnchors(Anchor, Anchor);
  _image->Rect().SetAnchoredPosition(Offset);
}

void CallToActionNotification::OnEnabled() {
  CallToActionDispatcher& dispatcher = CallToActionDispatcher::Instance();
  _listeners.Add(dispatcher.ActionAddedEvent, [this](const Action&) { Refresh(); });
  _listeners.Add(dispatcher.ActionRemovedEvent, [this](const Action&) { Refresh(); });
  _listeners.Add(Hidden().Changed, [this] { Refresh(); });
  if (const auto button = _control.As<Engine::Button>()) {
    _listeners.Add(button->Clicked, this, &CallToActionNotification::OnPressed);
  }
  if (const auto toggle = _control.As<Engine::Toggle>()) {
    _listeners.Add(toggle->Changed, [this](bool isOn) {
      if (isOn) OnPressed();
    });
  }
  _activeList.clear();
  _lastCount = 0;
  Refresh();
}

void CallToActionNotification::OnPressed() {
  std::vector<Action> seen = _activeList;
  std::erase_if(
      seen, [](const Action& action) { return action->ClearFlag != CallToAction::InteractionType::Clear; });
  CallToActionDispatcher::Instance().Remove(seen);
}

CallToActionNotification::LevelType CallToActionNotification::GetLevelState() const {
  for (const LevelType level :
       {OverrideState, LevelType::Special, LevelType::Collectable, LevelType::CallToAction}) {
    if (std::ranges::any_of(_activeList, [level](const Action& action) { return action->Level == level; })) {
      return level;
    }
  }
  return LevelType::Info;
}

void CallToActionNotification::Refresh() {
  _activeList = CallToActionDispatcher::Instance().Find([this](const CallToAction& action) {
    return Engine::Contains(Ids, action.Id) && !Hidden().All.contains(action.Id.Id);
  });
  const LevelType level = GetLevelState();
  _image->Colour = ColourOf(level);
  ShowText(level);
  const bool isVisible = ActiveCount() > 0 && RunningGame::Current().IsTutorialComplete();
  SetVisible(isVisible);
  if (isVisible && ActiveCount() > _lastCount && Display != DisplayType::Self) PlayAnimation();
}

void CallToActionNotification::SetVisible(bool isVisible) {
  _canvasGroup->Alpha = isVisible ? 1 : 0;
  _canvasGroup->SetInteractable(isVisible);
  _canvasGroup->BlocksRaycasts = isVisible;
}

void CallToActionNotification::SetDotVisible(bool isVisible) {
  _image->SetEnabled(isVisible);
  _text->Owner().SetActive(isVisible);
}

void CallToActionNotification::ShowText(LevelType level) {
  const auto isShown = [level](const Action& action) { return action->Level == level; };
  if (Display == DisplayType::Self) return _text->SetText("");
  if (Display == DisplayType::Message) {
    const auto newest = std::ranges::find_if(_activeList.rbegin(), _activeList.rend(), isShown);
    return _text->SetText(newest == _activeList.rend() ? "" : (*newest)->Message);
  }
  const size_t count = std::ranges::count_if(_activeList, isShown);
  _text->SetText(std::to_string(std::min(count, MAX_NOTIFICATIONS)) + (count > MAX_NOTIFICATIONS ? "+" : ""));
}

void CallToActionNotification::PlayAnimation() {
  Start(Animate(0.5f, Easing::BackEaseOut,
                [this](float size) { Owner().LocalScale = Engine::Vector3(1, 1, 1) * size; }));
  Start(Animate(0.6f, Easing::QuadEaseOut, [this, colour = _image->Colour](float progress) {
    _image->Colour = Engine::Lerp(Colour(), colour, progress);
  }));
}

}  // namespace Zal
