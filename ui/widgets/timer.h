// A countdown that the player sees: the time that is left until a moment of the server's, in its two largest
// units, as in "12h 34m". It follows the clock every frame and tells once when the time is over.
//
//   fields("_timerText", _timer);                          // a Ref<Timer>
//
//   _timer->NetTimer.SetEndIn(offer.SecondsLeft, TimeUnit::Second);
//   _listeners.Add(_timer->Callback, this, &OfferCard::Close);
//   _timer->StartTimer();
#pragma once
#include <vector>

#include "base/liveops/glimra_event.h"
#include "engine/interface/text.h"
#include "session/time/network_timer.h"

namespace Zal {

class Timer : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  // Where the time is shown. Without it the timer still tells when the time is over.
  Engine::Ref<Engine::Text> Text;
  // Over until somebody gives it an end.
  NetworkTimer NetTimer;
  Engine::Event<> Callback;

  // The localisation key of what stands before the time, such as "Ends in"; none for nothing.
  void SetPreTextLocId(std::string preTextId) { _preTextLocId = std::move(preTextId); }
  // Shows the time at once. After the end it can be started again.
  void StartTimer();
  // Counts down to the end of a live event. Without one, or when it has no end, the timer isn't to be seen.
  void CountDownTo(const Engine::Ptr<Orvex::GlimraEvent>& event);
  // The text stays, and nobody is called.
  void StopTimer() { IsRunning = false; }
  bool IsRunning = false;

  // Shows a length of time that doesn't run.
  void SetTimerText(int64_t timeRemaining, TimeUnit::Enum unit);
  static std::string GetFormattedString(Orvex::TimeSpan time, const std::string& preText = {});

  // Texts that say the same as the main one.
  void AddText(const Engine::Ref<Engine::Text>& text);
  void RemoveText(const Engine::Ref<Engine::Text>& text) { std::erase(_additionalTexts, text); }

 private:
  void OnFrame() override;
  void ShowRemainingTime();

  std::string _preTextLocId;
  std::string _timeRichTextStyle;  // follows the text before the time, and styles the time
  std::vector<Engine::Ref<Engine::Text>> _additionalTexts;
};

}  // namespace Zal
