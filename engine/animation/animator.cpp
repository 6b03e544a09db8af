/*
 * Runs one course for each layer through the states of a controller. In each frame, the listener
 * from OnEnabled plays the waiting triggers, advances the courses with their calls and changes of
 * state, and then poses the object. Play leaves the old state before it enters the new one; both
 * steps tell the behaviours first and the events second. Any of these listeners may play something
 * else in the middle of a step, so a course counts its Entries, by which Advance and RunCalls
 * notice that their state was replaced.
 */
#include "engine/animation/animator.h"

#include <algorithm>

#include "engine/core/contains.h"
#include "engine/core/log.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {
constexpr float LENGTH_WITHOUT_ART = 0.1f;

bool Has(const Ptr<AnimatorController>& controller, const std::string& state) {
  return controller && controller->Find(state);
}
}  // namespace

// --- AnimatorController

AnimationState& AnimatorController::State(const std::string& name, float length) {
  // A state that exists already keeps its length; the argument counts only for a new one.
  for (const auto& state : _states) {
    if (state->Name == name) return *state;
  }
  // Each state is allocated on its own, so references given out earlier survive the growth of the
  // vector.
  AnimationState& state = *_states.emplace_back(std::make_unique<AnimationState>());
  state.Name = name;
  state.Length = length;
  return state;
}

const AnimationState* AnimatorController::Find(const std::string& name) const {
  for (const auto& state : _states) {
    if (state->Name == name) return state.get();
  }
  return nullptr;
}

std::string AnimatorController::StateOfTrigger(const std::string& trigger, const Animator& animator) const {
  for (const OfTrigger& known : _triggers) {
    if (known.Trigger == trigger) return known.Choose(animator);
  }
  return trigger;
}

// An exact match from OnValue goes before a choice from OnChange. Only the choice is dropped when
// its state already plays; a match starts its state anew.
std::string AnimatorController::StateOfValue(const std::string& parameter, const Animator& animator) const {
  for (const OfValue& known : _values) {
    if (known.Parameter == parameter && known.Value == animator.GetFloat(parameter)) return known.State;
  }
  const auto choice = _choices.find(parameter);
  const std::string chosen = choice == _choices.end() ? "" : choice->second(animator);
  return animator.IsIn(chosen) ? "" : chosen;
}

// --- Animator

void Animator::Describe(Fields& fields) {
  fields("Controller", _controller);
  fields("Speed", Speed);
}

// Growing a deque at its end leaves references to its elements valid, which Advance needs when a
// call plays a state on a new layer.
Animator::Course& Animator::CourseOf(int layer) {
  if (size_t(layer) >= _courses.size()) _courses.resize(layer + 1);
  return _courses[layer];
}

void Animator::SetController(Ptr<AnimatorController> controller) {
  // Done while the old behaviours are still there, so that they hear of the exit.
  LeaveAll();
  _controller = std::move(controller);
  _behaviours.clear();
  _hasBehaviours = false;
  if (IsActiveAndEnabled()) Begin();
}

// In the first state.
void Animator::Begin() {
  if (_controller && !_controller->States().empty()) Enter(*_controller->States().front(), 0);
}

void Animator::OnEnabled() {
  _frames.Add(GetWorld().During(FramePhase::Animation), [this] {
    try {
      FollowTriggers();
      // Goes by index, as a call may add a layer during the loop.
      for (size_t i = 0; i < _courses.size(); i++) Advance(_courses[i], GetWorld().Clock.Delta() * Speed);
    } catch (...) {  // what its listeners throw stops no other animator
      LogCaught("Engine.Animation", Path() + ": ");
    }
    for (Course& course : _courses) {
      const Ptr<Motion> motion = course.State.Motion;
      if (motion) course.Pose.Follow(Owner(), motion, course.Time, GetWorld().Clock.Delta());
    }
  });
  // A state played before the animator was enabled is kept.
  if (_courses.front().State.Name.empty()) Begin();
}

void Animator::OnDisabled() {
  _frames.Clear();
  // An animator that comes back begins anew.
  LeaveAll();
  // Parameters keep their values, so setting the same value again after a return plays nothing.
  _triggers.clear();
}

void Animator::SetTrigger(const std::string& name) {
  if (!Contains(_triggers, name)) _triggers.push_back(name);
}

// Works at once, while triggers wait for the frame. An unknown parameter counts as 0, so a first
// value of 0 is no change. The value is stored before the controller is asked, since StateOfValue
// reads it back.
void Animator::SetFloat(const std::string& name, float value) {
  float& parameter = _parameters[name];
  const bool changed = parameter != value;
  parameter = value;
  if (!changed || !_controller) return;
  const std::string state = _controller->StateOfValue(name, *this);
  if (!state.empty()) Play(state);
}

float Animator::GetFloat(const std::string& name) const {
  const auto place = _parameters.find(name);
  return place == _parameters.end() ? 0 : place->second;
}

const std::string& Animator::CurrentState(int layer) const {
  static const std::string none;
  return layer >= 0 && size_t(layer) < _courses.size() ? _courses[layer].State.Name : none;
}

bool Animator::IsIn(const std::string& state) const {
  return std::any_of(_courses.begin(), _courses.end(),
                     [&](const Course& course) { return course.State.Name == state; });
}

float Animator::NormalisedTime() const {
  const Course& course = _courses.front();
  if (course.State.Length <= 0) return 0;
  const float share = course.Time / course.State.Length;
  return course.State.Loops ? share : std::min(share, 1.0f);
}

void Animator::Play(const std::string& name, float normalisedTime) {
  const AnimationState* known = _controller ? _controller->Find(name) : nullptr;
  AnimationState state;
  if (known) {
    // A copy, because listeners of the exit below may replace the controller that owns the
    // original.
    state = *known;
  } else {
    // If an unknown "Hit" interrupts a known "Idle", its Next is "Idle"; an unknown "Roar" during
    // "Hit" inherits "Idle" from it.
    const AnimationState& present = _courses.front().State;
    state.Name = name;
    state.Length = LENGTH_WITHOUT_ART;
    // Two states without art would take turns for ever.
    state.Next = Has(_controller, present.Name) ? present.Name : present.Next;
  }
  Leave(CourseOf(state.Layer));
  Enter(state, state.Length * normalisedTime);
}

void Animator::FollowTriggers() {
  std::vector<std::string> triggers;
  // Taken out first: a trigger set while these are played waits for the next frame.
  triggers.swap(_triggers);
  for (const std::string& trigger : triggers)
    Play(_controller ? _controller->StateOfTrigger(trigger, *this) : trigger);
}

void Animator::Advance(Course& course, float seconds) {
  if (course.State.Name.empty()) return;
  // One long frame may run through several short states; a ring of empty ones ends with the frame.
  for (int changes = 0; changes < 16; changes++) {
    const uint64_t entry = course.Entries;
    course.Time += seconds;
    if (!RunCalls(course, course.Time) || entry != course.Entries || !IsAlive()) return;
    const float length = course.State.Length;
    if (length <= 0 || course.Time < length) break;
    if (course.State.Loops) {
      // One length is taken off per round, and each round passed runs its calls. With a length of
      // 0.4, a time of 1.0 becomes 0.6 and then 0.2; calls up to 0.2 in the new round follow in
      // the next frame.
      course.Time -= length;
      course.NextCall = 0;
      seconds = 0;
      if (course.Time < length) break;
    } else if (!course.State.Next.empty()) {
      // What is left of the frame goes to the next state: 0.25 seconds in a state of 0.1 hand on
      // 0.15.
      seconds = course.Time - length;
      Play(std::string(course.State.Next));
    } else if (!Has(_controller, course.State.Name)) {
      // Nothing follows a state that the controller doesn't know, so the layer falls empty. A
      // known state stays at its end and is still updated.
      return Leave(course);
    } else {
      break;
    }
  }
  Report(&StateBehaviour::OnStateUpdated, course.State);
}

// Answers false when a call has changed the state.
bool Animator::RunCalls(Course& course, float until) {
  const uint64_t entry = course.Entries;
  while (course.NextCall < course.State.Calls.size() && course.State.Calls[course.NextCall].Time <= until) {
    // Copied and counted before it runs, since the call may replace the whole list. One that
    // throws is logged, and the next ones still run.
    const AnimationCall call = course.State.Calls[course.NextCall++];
    try {
      call.Run(Owner());
    } catch (...) {
      LogError("Engine.Animation",
               Path() + ", state " + course.State.Name + ": " + Engine::Describe(std::current_exception()));
    }
    if (entry != course.Entries) return false;
  }
  return true;
}

void Animator::Enter(const AnimationState& state, float time) {
  Course& course = CourseOf(state.Layer);
  // Counts even when the same state is played again, which its name wouldn't show.
  course.Entries++;
  course.State = state;
  std::vector<AnimationCall>& calls = course.State.Calls;
  // RunCalls stops at the first call that is not yet due, so they must be in order of time; calls
  // at the same time keep the order in which they were added.
  std::stable_sort(calls.begin(), calls.end(),
                   [](const AnimationCall& a, const AnimationCall& b) { return a.Time < b.Time; });
  course.Time = time;
  // Entering at 0.2 skips a call at 0.1, but one at exactly 0.2 still runs.
  course.NextCall = 0;
  while (course.NextCall < calls.size() && calls[course.NextCall].Time < time) course.NextCall++;
  const std::string name = state.Name;
  Report(&StateBehaviour::OnStateEntered, course.State);
  StateEntered.Raise(name);
}

void Animator::Leave(Course& course) {
  // Taken out first: whoever hears of the exit may play another state.
  const AnimationState left = std::exchange(course.State, {});
  if (left.Name.empty()) return;
  Report(&StateBehaviour::OnStateExited, left);
  StateExited.Raise(left.Name);
}

void Animator::LeaveAll() {
  for (size_t i = 0; i < _courses.size(); i++) {
    Leave(_courses[i]);
    // Drops what a listener of the exit may have played on this layer meanwhile.
    _courses[i].State = {};
  }
}

// Makes this animator's own behaviours once per controller, when they are first needed.
void Animator::MakeBehaviours() {
  if (_hasBehaviours || !_controller) return;
  _hasBehaviours = true;
  for (const auto& state : _controller->States()) {
    for (const auto& make : state->Behaviours) _behaviours.emplace_back(state->Name, make());
  }
}

// Goes through copies of the state and the list, as a hook may play another state or set another
// controller, which clears _behaviours.
template <class Hook>
void Animator::Report(Hook hook, const AnimationState& present) {
  MakeBehaviours();
  if (_behaviours.empty()) return;
  const AnimationState state = present;
  const auto behaviours = _behaviours;
  for (const auto& [name, behaviour] : behaviours) {
    if (name == state.Name) (behaviour.Get()->*hook)(*this, state);
  }
}

}  // namespace Engine
