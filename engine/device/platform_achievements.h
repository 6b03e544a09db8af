// The achievements and best scores that the device's platform shows of all its games. Here it keeps what it gets. Main thread
// only.
#pragma once
#include <algorithm>
#include <cstdint>
#include <functional>
#include <map>
#include <string>

namespace Engine {

class PlatformAchievements {
 public:
  struct Achievement {
    std::string Title;  // empty while players mustn't know of it
    int64_t Steps = 0;
    bool IsUnlocked = false;
  };
  struct Score {
    std::string Title;
    int64_t Best = 0;
  };

  // Players may know of it from now on.
  void Reveal(const std::string& id, const std::string& title) { _all[id].Title = title; }
  // Steps are never taken back, whoever tells them late or twice.
  void SetStepsAtLeast(const std::string& id, int64_t steps) {
    _all[id].Steps = std::max(_all[id].Steps, steps);
  }
  void Unlock(const std::string& id) { _all[id].IsUnlocked = true; }
  const std::map<std::string, Achievement>& All() const { return _all; }

  void SubmitScore(const std::string& board, const std::string& title, int64_t score) {
    _scores[board] = {title, std::max(_scores[board].Best, score)};
  }
  const std::map<std::string, Score>& Scores() const { return _scores; }

  // Opens the platform's own screen with all that. None: it has no screen.
  std::function<void()> ShowScreen;

 private:
  std::map<std::string, Achievement> _all;
  std::map<std::string, Score> _scores;
};

}  // namespace Engine
