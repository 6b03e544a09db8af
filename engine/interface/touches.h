// The fingers on the screen, for code that reads them every frame: camera drags, pinches and the like.
// Widgets hear of touches by themselves (pointer_event.h).
//
// Each touch is seen at least once as Began and once as Ended, in different frames, however short it was.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/core/listeners.h"
#include "engine/math/vector.h"
#include "engine/scene/forward.h"

namespace Engine {

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

struct Touch {
  int32_t Finger = 0;
  Vector2 Position;  // on the screen, in reference units from its lower left corner
  Vector2 Delta;     // since the last frame
  TouchPhase Phase = TouchPhase::Began;
};

class Touches {
 public:
  explicit Touches(World& world);
  static Touches& Of(World& world);

  // In the order in which they began.
  std::vector<Touch> All() const;
  int32_t Count() const { return static_cast<int32_t>(All().size()); }
  // Without this, only the first touch is reported.
  bool AllowsMany = true;

  // --- What the device reports; InterfaceInput passes on the first finger's
  void Begin(int32_t finger, Vector2 position);
  void Move(int32_t finger, Vector2 position);
  void End(int32_t finger, TouchPhase how = TouchPhase::Ended);

 private:
  struct Tracked {
    Touch Shown;
    bool HasBeenSeen = false;  // as Began, in a frame that is over
    bool IsOver = false;
    TouchPhase End = TouchPhase::Ended;
  };
  Tracked* Find(int32_t finger);
  void OnFrameEnd();

  std::vector<Tracked> _touches;
  Listeners _listeners;
};

}  // namespace Engine
