// What the system asks the player on a sheet of its own, over the game: whether he pays, what the game may use, which
// of his accounts he takes.
//
//   if (co_await GetWorld().Get<Device>().Questions.Ask({"Pay?", "100 gems for 0.99", {"Pay", "Cancel"}}) == 0) ...
//
// Without a window, and in tests, the first answer comes at once. Main thread only.
#pragma once
#include <cstdint>
#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "engine/tasks/task.h"

namespace Engine {

struct SystemQuestion {
  std::string Title;
  std::string Text;
  // The first one agrees, the last one refuses.
  std::vector<std::string> Answers;
};

class SystemQuestions {
 public:
  // Answers come in the order of the questions, each as its place among the possible ones.
  Task<size_t> Ask(SystemQuestion question);

  // --- For the player
  // Answers every question at once. With none, questions wait for Answer.
  std::function<size_t(const SystemQuestion&)> UsualAnswer = [](const SystemQuestion&) { return size_t(0); };
  // The one that the sheet shows, or none.
  const SystemQuestion* Current() const { return _waiting.empty() ? nullptr : &_waiting.front().Question; }
  void Answer(size_t answer);
  // Another question is the current one, or none.
  Event<> Changed;

 private:
  struct Waiting {
    SystemQuestion Question;
    TaskSource<size_t> Answered;
  };

  std::deque<Waiting> _waiting;
};

}  // namespace Engine
