// Plays clips by name, one after another, without an animator's states: for simple objects with a few clips.
#pragma once
#include <deque>
#include <string>
#include <vector>

#include "engine/animation/animator_controller.h"
#include "engine/scene/component.h"

namespace Engine {

class ClipPlayer : public Component {
 public:
  // Adds a clip, or gives the one of this name; Call and Looping work as for an animator's state.
  AnimationState& Clip(const std::string& name, float length = 0.1f) { return _clips->State(name, length); }
  const std::vector<std::unique_ptr<AnimationState>>& Clips() const { return _clips->States(); }
  void Describe(Fields& fields) override { fields("Clips", _clips); }

  // Without a name, the first clip. A clip that isn't there is refused.
  bool Play(const std::string& name = "");
  // Plays after those that are playing or queued; at once when nothing plays.
  void PlayQueued(const std::string& name);
  void Stop();
  // Goes back to the beginning of the present clip, and on from there.
  void Rewind() {
    _time = 0;
    _nextCall = 0;
  }
  bool IsPlaying() const { return !_playing.empty(); }
  bool IsPlaying(const std::string& name) const { return _playing == name; }
  float Time() const { return _time; }

 protected:
  void OnFrame() override;
  void OnDisabled() override { Stop(); }

 private:
  Ptr<AnimatorController> _clips = New<AnimatorController>();
  std::string _playing;
  std::deque<std::string> _queue;
  float _time = 0;
  size_t _nextCall = 0;
};

}  // namespace Engine
