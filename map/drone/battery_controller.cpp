#include "map/drone/battery_controller.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "data/framework/running_game.h"
#include "engine/scene/world.h"
#include "events/debug_menu_events.h"
#include "events/drone_events.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr int32_t COUNTDOWN = 3;        // whole seconds
constexpr int32_t LOW = 20, HALF = 50;  // percent

constexpr Engine::Colour HALF_FULL = Engine::Hex(0xFFC93C), NEARLY_EMPTY = Engine::Hex(0xFF5A50);

}  // namespace

void BatteryController::Describe(Engine::Fields& fields) {
  fields("_memberFrame", _memberFrame);
  fields("_batteryBar", _batteryBar);
  fields("_countdown", _countdown);
  fields("_symbol", _symbol);
  fields("_memberSign", _memberSign);
}

void BatteryController::ArrangeTemplate() {
  PutPart(_memberFrame->Owner(), {0, 0}, {228, 64});
  _memberFrame->Colour = Engine::Hex(0xFFC93C);
  PutPart(_memberSign->Owner(), {0, -58}, {210, 56});
  _memberSign->Alignment = Engine::TextAlignment::Centre;
  _memberSign->FontSize = 44;
  _memberSign->SetText("<sprite=vip>");
  PutPart(_batteryBar->Owner(), {0, 0}, {210, 46});
  _batteryBar->Type = Engine::ImageType::Filled;
  _batteryBar->IsRaycastTarget = false;
  PutPart(_countdown->Owner(), {0, 0}, {210, 46});
  PutPart(_symbol->Owner(), {-132, 0}, {60, 60});
  _symbol->Alignment = Engine::TextAlignment::Centre;
  _symbol->FontSize = 46;
  _symbol->SetText("<sprite=battery>");
  _countdown->Alignment = Engine::TextAlignment::Centre;
  _countdown->FontSize = 34;
  _countdown->IsBold = true;
  _countdown->IsRaycastTarget = false;
  _countdown->SetText("");
}

void BatteryController::OnEnabled() {
  const bool isMember = RunningGame::Current().HasActiveSubscription();
  _memberFrame->Owner().SetActive(isMember);
  _memberSign->Owner().SetActive(isMember);
  _listeners.Add(EventDelegate::FirstShot, [this] { _isActive = true; });
  _listeners.Add(EventDelegate::batteryCheat, [this, isMember](int32_t seconds, int32_t extraForMembers) {
    SetLife(float(seconds + (isMember ? extraForMembers : 0)), 100);
  });
}

void BatteryController::SetLife(float seconds, int32_t percent) {
  _life = std::max(seconds, 1.0f);
  _drained = _life * (1 - Engine::Clamp01(float(percent) / 100));
  Show();
}

void BatteryController::SetEndless() {
  _isEndless = true;
  _batteryBar->SetFillAmount(1);
}

void BatteryController::OnFrame() {
  if (!_isActive || _isEndless) return;
  // It waits with a player who is asked whether he wants to leave.
  if (PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen()) return;
  _drained = std::min(_drained + GetWorld().Clock.Delta(), _life);
  Show();
  if (_isLow) Pulse();
}

void BatteryController::Pulse() {
  constexpr float SPEED = 9;
  const float size = 1 + 0.12f * std::sin(_drained * SPEED);
  Owner().LocalScale = {size, size, 1};
}

void BatteryController::CountDown(int32_t secondsLeft) {
  if (std::exchange(_shownSeconds, secondsLeft) == secondsLeft) return;
  const bool isNearEnd = secondsLeft <= COUNTDOWN;
  _countdown->SetText(isNearEnd ? std::to_string(secondsLeft) : "");
  if (isNearEnd) AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Battery_Countdown"));
}

void BatteryController::Show() {
  const float left = _life - _drained;
  _batteryBar->SetFillAmount(left / _life);
  CountDown(static_cast<int32_t>(left));
  const bool wasLow = std::exchange(_isLow, left * 100 <= _life * LOW);
  const bool isHalf = left * 100 <= _life * HALF;
  _batteryBar->Colour = _isLow ? NEARLY_EMPTY : isHalf ? HALF_FULL : Engine::Colour();
  _symbol->SetText(_isLow ? "<sprite=batterylow>" : isHalf ? "<sprite=batteryhalf>" : "<sprite=battery>");
  _countdown->Colour = _isLow ? Engine::Hex(0xFF8A78) : Engine::Colour();
  if (_isLow && !wasLow) EventDelegate::OnBatteryLow();
  if (left > 0) return;
  SetEnabled(false);
  EventDelegate::OnBatteryDepleted();
}

}  // namespace Zal
