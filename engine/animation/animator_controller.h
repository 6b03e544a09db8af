// What an animator can play: states with their length, what follows them, and the operations that they call
// on the way. A component lists its own beside its code:
//
//   void Toaster::ArrangeTemplate() {
//     auto controller = New<AnimatorController>();
//     controller->State("Show", 0.4f).Call(0.4f, &Toaster::OnShown).Then("Idle");
//     controller->State("Idle");
//     Sibling<Animator>().SetController(controller);
//   }
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/animation/motion.h"
#include "engine/core/ptr.h"
#include "engine/scene/scene_object.h"

namespace Engine {

class Animator;
struct AnimationState;

// Hears of a state's course, for one animator each.
class StateBehaviour : public Object {
 public:
  virtual void OnStateEntered(Animator&, const AnimationState&) {}
  virtual void OnStateUpdated(Animator&, const AnimationState&) {}
  virtual void OnStateExited(Animator&, const AnimationState&) {}
};

struct AnimationCall {
  float Time;  // seconds since the state began
  std::function<void(SceneObject&)> Run;
};

struct AnimationState {
  std::string Name;
  float Length = 0;  // seconds; 0 lasts until something else is played
  bool Loops = false;
  std::string Next;  // played when the length is over; none: the state stays at its end
  // How it moves what lies below the animator's object; none leaves that as it is.
  Ptr<Engine::Motion> Motion;
  // States of different layers run side by side, as a creature's body moves while its skin dissolves.
  int Layer = 0;
  std::vector<AnimationCall> Calls;
  std::vector<std::function<Ptr<StateBehaviour>()>> Behaviours;

  AnimationState& Then(std::string next) { return Next = std::move(next), *this; }
  AnimationState& Looping() { return Loops = true, *this; }
  AnimationState& OnLayer(int layer) { return Layer = layer, *this; }
  // With the length of the motion.
  AnimationState& Moving(Ptr<Engine::Motion> motion) {
    Length = motion->Length;
    Loops = motion->IsRepeated;
    Motion = std::move(motion);
    return *this;
  }
  // Calls an operation of a component on the animator's own object, if it has such a component.
  template <class T>
  AnimationState& Call(float time, void (T::*operation)()) {
    Calls.push_back({time, [operation](SceneObject& object) {
                       if (Ref<T> component = object.Get<T>()) (component.Get()->*operation)();
                     }});
    return *this;
  }
  template <class T>
  AnimationState& With() {
    Behaviours.push_back([] { return Ptr<StateBehaviour>(New<T>()); });
    return *this;
  }
};

class AnimatorController : public Object {
 public:
  // Adds a state, or gives the one of this name. The first one added is where an animator begins.
  AnimationState& State(const std::string& name, float length = 0);
  const AnimationState* Find(const std::string& name) const;

  // A trigger plays the state of its own name, unless another one is named here, or chosen by the animator's
  // parameters.
  using Choice = std::function<std::string(const Animator&)>;
  void OnTrigger(const std::string& trigger, const std::string& state) {
    OnTrigger(trigger, [state](const Animator&) { return state; });
  }
  void OnTrigger(const std::string& trigger, Choice choose) {
    _triggers.push_back({trigger, std::move(choose)});
  }
  // Plays a state whenever a parameter gets this value (booleans count as 0 and 1).
  void OnValue(const std::string& parameter, float value, const std::string& state) {
    _values.push_back({parameter, value, state});
  }

  // Whenever a parameter changes, plays what its new value asks for, unless it already plays.
  void OnChange(const std::string& parameter, Choice choose) { _choices[parameter] = std::move(choose); }

  const std::vector<std::unique_ptr<AnimationState>>& States() const { return _states; }
  std::string StateOfTrigger(const std::string& trigger, const Animator& animator) const;
  // The state to play now that a parameter has a new value, or none.
  std::string StateOfValue(const std::string& parameter, const Animator& animator) const;

 private:
  struct OfTrigger {
    std::string Trigger;
    Choice Choose;
  };
  struct OfValue {
    std::string Parameter;
    float Value;
    std::string State;
  };
  std::vector<std::unique_ptr<AnimationState>> _states;
  std::vector<OfTrigger> _triggers;
  std::vector<OfValue> _values;
  std::map<std::string, Choice> _choices;
};

}  // namespace Engine
