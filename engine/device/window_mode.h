// How the game wants its window on a desktop. The application obeys with the next frame: World::Get<WindowMode>().
#pragma once

namespace Engine {

struct WindowMode {
  bool IsFullScreen = false;
  // It goes on while the window is minimised.
  bool RunsInBackground = false;
};

}  // namespace Engine
