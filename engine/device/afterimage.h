// Lets what is seen fade away over what takes its place, instead of being gone at once: World::Get<Afterimage>().Leave().
// Only the window shows it; whatever is closed is gone for everybody else.
#pragma once
#include <utility>

namespace Engine {

class Afterimage {
 public:
  // The frame that is on the screen fades over the next ones.
  void Leave() { _isLeft = true; }
  // For the window: whether that was asked since the last time.
  bool Take() { return std::exchange(_isLeft, false); }

 private:
  bool _isLeft = false;
};

}  // namespace Engine
