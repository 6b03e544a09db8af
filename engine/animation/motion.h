// How the parts of a model move while an animator is in a state, written as few values as a movement needs:
//
//   Hop 0.8 repeated
//     Body  up     0 0.4 0
//     Head  pitch  10 -15 10
//
// The first line names the motion and says how many seconds it takes. Each line below it tells how far a part
// is moved or turned from where it stands: values that are spread evenly over the motion, and joined
// smoothly. A repeated motion leads from the last value back to the first one.
//
//   side up forward     metres
//   pitch yaw roll      degrees: nodding down, turning to the right, tilting to the left
//   size                how much larger or smaller, 0 as it is
//   _ and a word        a value of the material that the part is drawn with
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/object.h"
#include "engine/core/ptr.h"

namespace Engine {

struct MotionTrack {
  enum class Way { Side, Up, Forward, Pitch, Yaw, Roll, Size, Material };

  std::string Part;
  Way Moves = Way::Up;
  std::string Value;  // of the material
  std::vector<float> Values;
};

class Motion : public Object {
 public:
  std::string Name;
  float Length = 1;  // seconds
  bool IsRepeated = false;
  std::vector<MotionTrack> Tracks;

  // What a track says at a time since the motion began.
  float At(const MotionTrack& track, float time) const;
};

// Motions by their names.
using Motions = std::map<std::string, Ptr<Motion>, std::less<>>;
// Those of a file take the place of known ones. Lines that can't be read are logged with its name and left out.
void ReadMotions(std::string_view text, const std::string& file, Motions& motions);

}  // namespace Engine
