#include "ui/widgets/overhead_timer.h"

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "session/time/time_util.h"

namespace Zal {

namespace {

constexpr Engine::Colour AVAILABLE{0.25f, 0.72f, 0.2f, 1}, UNAVAILABLE{0.1f, 0.18f, 0.3f, 0.95f};

}  // namespace

void OverheadTimer::Describe(Engine::Fields& fields) {
  fields("BackgroundImage", _background, Engine::OnSameObject{});
  fields("TimeText", _timeText);
  fields("FreeItemButton", _freeItemButton, Engine::LeftEmpty{});
  fields("_isTutorialDisabled", IsTutorialDisabled);
}

void OverheadTimer::UpdateState(int64_t timeRemaining) {
  const bool isCollectable = timeRemaining < 1;
  _changeCollectableState |= isCollectable != IsCollectable;
  _timeRemaining = static_cast<int32_t>(timeRemaining);
  IsCollectable = isCollectable;
}

void OverheadTimer::OnFrame() {
  if (std::exchange(_changeCollectableState, false)) ShowLook();
  if (!IsCollectable) SetTimeRemainingText(_timeRemaining);
}

void OverheadTimer::ShowLook() {
  const bool isOffered = IsCollectable && (IsTutorialDisabled || RunningGame::Current().IsTutorialComplete());
  if (isOffered) _timeText->SetText(Localize("IDS_COLLECT"));
  if (_freeItemButton) _freeItemButton->SetActive(isOffered && !_hasSpecialOffer);
  _background->Colour = isOffered ? AVAILABLE : UNAVAILABLE;
}

void OverheadTimer::SetTimeRemainingText(int32_t timeRemaining) {
  _timeText->SetText(GetFormattedString(Orvex::TimeSpan::FromSeconds(timeRemaining)));
}

std::string OverheadTimer::GetFormattedString(Orvex::TimeSpan time) {
  return TimeUtil::GetFormatedString(time, "0");
}

}  // namespace Zal
