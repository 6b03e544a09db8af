#include "ui/widgets/timer.h"

#include "core/util/localize.h"
#include "engine/core/contains.h"
#include "session/time/time_util.h"

namespace Zal {

void Timer::Describe(Engine::Fields& fields) {
  fields("Text", Text, Engine::OnSameObject{});
  fields("_preTextLocId", _preTextLocId);
  fields("_timeRichTextStyle", _timeRichTextStyle);
  fields("_additionalTexts", _additionalTexts, Engine::Count{0});
}

void Timer::StartTimer() {
  ShowRemainingTime();
  IsRunning = true;
}

void Timer::CountDownTo(const Engine::Ptr<Orvex::GlimraEvent>& event) {
  const bool hasEnd = event && event->Actual.EndIn();
  Owner().SetActive(hasEnd);
  if (!hasEnd) return StopTimer();
  NetTimer.SetEndTimestamp(event->Actual.UtcEndAt.ToUnixMilliseconds());
  StartTimer();
}

void Timer::OnFrame() {
  if (!IsRunning) return;
  ShowRemainingTime();
  if (!NetTimer.IsDone()) return;
  IsRunning = false;
  Callback.Raise();
}

void Timer::ShowRemainingTime() {
  SetTimerText(NetTimer.GetTimeRemaining(TimeUnit::Second), TimeUnit::Second);
}

void Timer::SetTimerText(int64_t timeRemaining, TimeUnit::Enum unit) {
  if (!Text) return;
  const auto time = Orvex::TimeSpan::FromSeconds(
      double(TimeUnit::ConvertTime(unit, timeRemaining, TimeUnit::Millisecond)) / 1000);
  const std::string preText = _preTextLocId.empty() ? "" : Localize(_preTextLocId) + _timeRichTextStyle;
  Text->SetText(GetFormattedString(time, preText));
  for (const Engine::Ref<Engine::Text>& text : _additionalTexts) {
    if (text) text->SetText(Text->GetText());
  }
}

std::string Timer::GetFormattedString(Orvex::TimeSpan time, const std::string& preText) {
  const std::string remaining = TimeUtil::GetFormatedString(time);
  return preText.empty() ? remaining : preText + " " + remaining;
}

void Timer::AddText(const Engine::Ref<Engine::Text>& text) {
  if (!Engine::Contains(_additionalTexts, text)) _additionalTexts.push_back(text);
}

}  // namespace Zal
