// A film whose player closed the game while he filmed, and hadn't allowed it to go to his own folders. It is kept for him, and
// he is asked when he is back on the map.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/routine.h"
#include "engine/tasks/task.h"

namespace Zal {

class FilmLeftOver : public Engine::Component {
 public:
  // Takes the file away from where it is.
  static void Keep(const std::string& path);

 private:
  void OnEnabled() override;
  Engine::Routine AskForIt();
  static Engine::Task<> Save(std::vector<std::string> paths);

  bool _hasAsked = false;  // once after each start is enough
};

}  // namespace Zal
