// The arrow keys of the keyboard, where there is one. The application reports them:
//
//   _listeners.Add(GetWorld().Get<Engine::ArrowKeys>().Pressed, this, &Viewer::OnArrow);
#pragma once
#include "engine/core/event.h"

namespace Engine {

enum class Arrow { Left, Right, Up, Down };

struct ArrowKeys {
  // Again and again while the key is held.
  Event<Arrow> Pressed;
};

}  // namespace Engine
