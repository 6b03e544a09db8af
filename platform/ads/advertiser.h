// Whoever advertises in the game, and pays for it: shows the player something of his own over the game, and says whether the
// player stayed to its end. The application draws it (app/advertisement_card.h). Without a window, and in tests, players
// stay. World::Get<Advertiser>(). Main thread only.
#pragma once
#include <functional>
#include <optional>

#include "engine/core/event.h"
#include "engine/tasks/task.h"

namespace Zal {

class Advertiser {
 public:
  // Nobody is paid for one that stands between two screens.
  enum class Kind { Video, Task, BetweenScreens };

  // False at once while another one is shown.
  Engine::Task<bool> Show(Kind kind) {
    if (_shown) return Engine::Task<bool>::Done(false);
    if (UsualEnd) return Engine::Task<bool>::Done(UsualEnd(kind));
    _ended = {};
    _shown = kind;
    const Engine::Task<bool> task = _ended.GetTask();
    Changed.Raise();
    return task;
  }

  // --- What it knows of the player
  // Whether it would choose what suits him. He is asked first.
  bool WantsToKnowPlayer = false;
  bool MayKnowPlayer = false;

  // --- For the player
  // Ends everything at once. With none, it waits for End.
  std::function<bool(Kind)> UsualEnd = [](Kind) { return true; };
  std::optional<Kind> Shown() const { return _shown; }
  void End(bool hasStayed) {
    if (!_shown) return;
    _shown.reset();
    const Engine::TaskSource<bool> ended = _ended;
    Changed.Raise();
    ended.SetResult(hasStayed);
  }
  Engine::Event<> Changed;

 private:
  std::optional<Kind> _shown;
  Engine::TaskSource<bool> _ended;
};

}  // namespace Zal
