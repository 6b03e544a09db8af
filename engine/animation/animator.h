// Plays the states of a controller on its object: triggers and parameters choose the state, time runs through
// it, and its calls and behaviours fire on the way. On a change, the exit is reported before the entry.
//
// Without a controller, or for a trigger that it doesn't know, a state of the trigger's name lasts a tenth of
// a second and then returns to the controller's state before it, if there is one: code that waits for an
// animation goes on without any art.
#pragma once
#include <deque>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/animation/animator_controller.h"
#include "engine/animation/pose.h"
#include "engine/scene/component.h"

namespace Engine {

class Animator : public Component {
 public:
  void Describe(Fields& fields) override;

  void SetController(Ptr<AnimatorController> controller);
  const Ptr<AnimatorController>& Controller() const { return _controller; }

  void SetTrigger(const std::string& name);
  void ResetTrigger(const std::string& name) { std::erase(_triggers, name); }
  void SetBool(const std::string& name, bool value) { SetFloat(name, value ? 1 : 0); }
  void SetInteger(const std::string& name, int32_t value) { SetFloat(name, float(value)); }
  void SetFloat(const std::string& name, float value);
  bool GetBool(const std::string& name) const { return GetFloat(name) != 0; }
  int32_t GetInteger(const std::string& name) const { return int32_t(GetFloat(name)); }
  float GetFloat(const std::string& name) const;

  // Plays a state at once in its layer, from this part of its length on (0 to 1).
  void Play(const std::string& state, float normalisedTime = 0);
  const std::string& CurrentState(int layer = 0) const;
  // How much of the present state's length has passed, from 0 to 1, where one that doesn't loop stays.
  float NormalisedTime() const;
  bool IsIn(const std::string& state) const;

  float Speed = 1;

  Event<const std::string&> StateEntered;
  Event<const std::string&> StateExited;

  // This animator's own behaviours of a type, over all states.
  template <class T>
  std::vector<Ptr<T>> Behaviours() {
    std::vector<Ptr<T>> found;
    MakeBehaviours();
    for (const auto& [state, behaviour] : _behaviours) {
      if (Ptr<T> match = behaviour.template As<T>()) found.push_back(match);
    }
    return found;
  }

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  // What a layer plays.
  struct Course {
    AnimationState State;  // a copy: what a call changes or destroys can't reach it
    float Time = 0;
    size_t NextCall = 0;
    uint64_t Entries = 0;
    Engine::Pose Pose;
  };

  void Begin();
  void Advance(Course& course, float seconds);
  void FollowTriggers();
  void Enter(const AnimationState& state, float time);
  void Leave(Course& course);
  void LeaveAll();
  bool RunCalls(Course& course, float until);
  Course& CourseOf(int layer);
  void MakeBehaviours();
  template <class Hook>
  void Report(Hook hook, const AnimationState& present);

  Ptr<AnimatorController> _controller;
  std::vector<std::string> _triggers;
  std::unordered_map<std::string, float> _parameters;
  std::vector<std::pair<std::string, Ptr<StateBehaviour>>> _behaviours;
  bool _hasBehaviours = false;

  std::deque<Course> _courses{1};  // by layer
  Listeners _frames;
};

}  // namespace Engine
