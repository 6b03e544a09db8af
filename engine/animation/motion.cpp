#include "engine/animation/motion.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <sstream>

#include "engine/core/log.h"

namespace Engine {

namespace {

constexpr std::string_view WAYS[] = {"side", "up", "forward", "pitch", "yaw", "roll", "size"};

bool ReadTrack(std::istringstream& line, Motion& motion) {
  MotionTrack track;
  std::string way;
  line >> track.Part >> way;
  const auto known = std::find(std::begin(WAYS), std::end(WAYS), way);
  if (known == std::end(WAYS) && !way.starts_with('_')) return false;
  track.Moves = static_cast<MotionTrack::Way>(known - std::begin(WAYS));
  if (track.Moves == MotionTrack::Way::Material) track.Value = way;
  for (float value; line >> value;) track.Values.push_back(value);
  if (track.Values.empty() || !line.eof()) return false;
  motion.Tracks.push_back(std::move(track));
  return true;
}

Ptr<Motion> ReadHead(std::istringstream& line) {
  const auto motion = New<Motion>();
  std::string repeated;
  line >> motion->Name >> motion->Length >> repeated;
  motion->IsRepeated = repeated == "repeated";
  return motion->Length > 0 && (repeated.empty() || motion->IsRepeated) ? motion : nullptr;
}

// A smooth curve through the two values in the middle.
float Join(float before, float from, float to, float after, float share) {
  const float leaving = (to - before) / 2, arriving = (after - from) / 2, way = to - from;
  return from + share * (leaving +
                         share * (3 * way - 2 * leaving - arriving + share * (leaving + arriving - 2 * way)));
}

}  // namespace

float Motion::At(const MotionTrack& track, float time) const {
  const int count = static_cast<int>(track.Values.size());
  const float steps = float(IsRepeated ? count : count - 1);
  const float share =
      IsRepeated ? time / Length - std::floor(time / Length) : std::clamp(time / Length, 0.0f, 1.0f);
  const int step = static_cast<int>(share * steps);
  const auto value = [&](int i) {
    return track.Values[IsRepeated ? (i + count) % count : std::clamp(i, 0, count - 1)];
  };
  return Join(value(step - 1), value(step), value(step + 1), value(step + 2), share * steps - float(step));
}

void ReadMotions(std::string_view text, const std::string& file, Motions& motions) {
  std::istringstream lines{std::string(text)};
  Ptr<Motion> motion;
  for (std::string line; std::getline(lines, line);) {
    if (line.starts_with('#') || line.find_first_not_of(' ') == line.npos) continue;
    std::istringstream words(line);
    if (!line.starts_with(' ')) {
      motion = ReadHead(words);
      if (motion) motions[motion->Name] = motion;
    }
    const bool isRead = motion && (!line.starts_with(' ') || ReadTrack(words, *motion));
    if (!isRead) LogError("Engine.Animation", file + " has a line that can't be read: " + line);
  }
}

}  // namespace Engine
