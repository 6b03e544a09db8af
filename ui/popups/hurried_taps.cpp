#include "ui/popups/hurried_taps.h"

#include <algorithm>

#include "engine/core/contains.h"
#include "engine/interface/canvas.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"
#include "engine/scene/world.h"
#include "ui/shell/panels_opened.h"

namespace Zal {

using Engine::InterfaceInput;

namespace {

constexpr float SECONDS_TO_SEE = 0.37f, SECONDS_TO_SEE_POPUP = 0.3f, SECONDS_TO_SEE_PRICE = 0.2f;
// What a single picture shows, however long the next one takes, hasn't been seen for longer.
constexpr float LONGEST_STEP = 0.125f;
// Who taps later than this means what he sees, even where his first tap seemed to do nothing.
constexpr float LONGEST_BETWEEN_TAPS = 3;
// Two taps at one place are no further apart, unless they are one double tap.
constexpr float FINGER = 100, TWO_FINGERS = 150;
constexpr float LONGEST_DOUBLE_TAP = 0.3f;
// Who raises something level by level taps three or four times a second, and the answer takes a part of that.
constexpr float QUICKEST_SERIES = 0.24f;

std::string LabelOf(const Engine::SceneObject& button) {
  std::string label;
  for (const auto& text : button.GetAllBelow<Engine::Text>()) label += text->GetText();
  return label;
}
bool IsOn(const Engine::Ref<Engine::SceneObject>& object) {
  const auto toggle = object ? object->Get<Engine::Toggle>() : nullptr;
  return toggle && toggle->IsOn();
}

}  // namespace

void HurriedTaps::OnCreated() {
  InterfaceInput& input = InterfaceInput::Of(GetWorld());
  _listeners.Add(input.PointerDown, this, &HurriedTaps::OnPressed);
  _listeners.Add(input.PointerUp, this, &HurriedTaps::OnReleased);
  input.IsTooNew = [this](const Engine::SceneObject&) { return _isHurried; };
}

void HurriedTaps::OnDestroyed() { InterfaceInput::Of(GetWorld()).IsTooNew = nullptr; }

void HurriedTaps::OnPopupOpened(Engine::SceneObject& popup) {
  _popup = popup;
  _secondsSincePopup = 0;
}

// A tap has perhaps led into this world.
void HurriedTaps::OnFirstFrame() { _place = InterfaceInput::Of(GetWorld()).Position(); }

void HurriedTaps::OnFrame() {
  const float seconds = std::min(GetWorld().Clock.UnscaledDelta(), LONGEST_STEP);
  _secondsSincePopup += seconds;
  if (_secondsSinceTap >= LONGEST_BETWEEN_TAPS) return;
  const InterfaceInput& input = InterfaceInput::Of(GetWorld());
  const auto button = _meant.Object ? _meant.Object->Get<Engine::Button>() : nullptr;
  const bool waits = (input.IsBlocked && input.IsBlocked()) || (button && !button->IsInteractable());
  if (!waits) _secondsSinceTap += seconds;
  _secondsPassed += seconds;
  _secondsReady = waits ? 0 : _secondsReady + seconds;
  _secondsShown += seconds;
  _seen.OnFrame(GetWorld(), seconds);
  Look();
}

void HurriedTaps::Look() {
  Target target = TargetOf(InterfaceInput::Of(GetWorld()).ObjectAt(_place));
  if (target == _shown) return;
  _shown = std::move(target);
  _secondsShown = 0;
}

// Before the interface hears of it.
void HurriedTaps::OnPressed(const Engine::PointerEvent& press) {
  _isHurried = IsHurried(press);
  if (_isHurried) return;  // he still means what was there before
  _place = press.Position;
  _meant = _shown = TargetOf(press.Under);
  _label = _meant.Object ? LabelOf(*_meant.Object) : "";
  _wasOn = IsOn(_meant.Object);
  _opened = GetWorld().Get<PanelsOpened>().Count;
  _secondsSinceTap = _secondsPassed = 0;
  _secondsShown = _secondsReady = SECONDS_TO_SEE;
  _seen.Begin(GetWorld());
}

// Who moves a list looks at what comes.
void HurriedTaps::OnReleased(const Engine::PointerEvent& press) {
  if (!press.IsDragging) return;
  _secondsSinceTap = LONGEST_BETWEEN_TAPS;
  _seen.Forget();
}

bool HurriedTaps::IsHurried(const Engine::PointerEvent& press) {
  if (press.Under && _popup && _secondsSincePopup < SECONDS_TO_SEE_POPUP && press.Under->IsBelow(*_popup))
    return true;
  const bool isDoubleTap = _secondsSinceTap < LONGEST_DOUBLE_TAP;
  const bool isNear = (press.Position - _place).Length() < (isDoubleTap ? TWO_FINGERS : FINGER);
  if (_secondsSinceTap >= LONGEST_BETWEEN_TAPS) return false;
  const Target target = TargetOf(press.Under);
  // Such as a creature on the map, which a popup had covered.
  const bool isUncovered = !press.Under && _meant.HearsTaps;
  if (!target.Object && !isUncovered) return false;
  if (!isNear) return target.Object && _seen.HasMoved(*target.Object, SECONDS_TO_SEE);
  Look();  // it may have come in this moment
  return target == _meant ? IsHurriedAgain() : _secondsShown < SECONDS_TO_SEE;
}

// A price has a symbol with it, or changes.
bool HurriedTaps::IsHurriedAgain() const {
  const bool isDoubleTap = _secondsPassed < LONGEST_DOUBLE_TAP;
  if (isDoubleTap && GetWorld().Get<PanelsOpened>().Count > _opened) return true;
  if (isDoubleTap && IsOn(_meant.Object) != _wasOn) return true;
  const std::string label = LabelOf(*_meant.Object);
  const bool isPriced = label != _label || Engine::Contains(label, "<sprite");
  const bool isSeries = _secondsPassed >= QUICKEST_SERIES;
  return isPriced && _secondsReady < (isSeries ? SECONDS_TO_SEE_PRICE / 2 : SECONDS_TO_SEE_PRICE);
}

HurriedTaps::Target HurriedTaps::TargetOf(const Engine::Ref<Engine::SceneObject>& under) {
  if (!under) return {};
  if (const auto button = under->GetAbove<Engine::Button>())
    return {button->Owner(), SeenEntries::WordsOf(SeenEntries::EntryOf(button->Owner())), true};
  // Such as a creature that is sent into battle. Pages and dialogs that one taps through are none, nor is what is only held,
  // such as the view of a hunt.
  const auto hearsTaps = [](const Engine::SceneObject& one) {
    return std::ranges::any_of(one.GetAll<Engine::ClickHandler>(), &Engine::ClickHandler::WantsClick);
  };
  Engine::SceneObject* object = under.Get();
  while (object && !hearsTaps(*object)) object = object->Parent();
  if (!object || object->Get<Engine::Canvas>()) return {};
  return {object, "", true};
}

}  // namespace Zal
