#include "engine/animation/animator.h"

#include <algorithm>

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
  for (const auto& state : _states) {
    if (state->Name == name) return *state;
  }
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

std::string AnimatorController::StateOfTrigger(const std::string& trigger) const {
  for (const OfTrigger& known : _triggers) {
    if (known.Trigger == trigger) return known.State;
  }
  return trigger;
}

std::string AnimatorController::StateOfValue(const std::string& parameter, float value) const {
  for (const OfValue& known : _values) {
    if (known.Parameter == parameter && known.Value == value) return known.State;
  }
  return "";
}

// --- Animator

void Animator::Describe(Fields& fields) {
  fields("Controller", _controller);
  fields("Speed", Speed);
}

void Animator::SetController(Ptr<AnimatorController> controller) {
  Leave();
  _controller = std::move(controller);
  _behaviours.clear();
  _hasBehaviours = false;
  if (IsActiveAndEnabled() && _controller && !_controller->States().empty())
    Enter(*_controller->States().front(), 0);
}

void Animator::OnEnabled() {
  _frames.Add(GetWorld().During(FramePhase::Animation), [this] {
    try {
      Advance(GetWorld().Clock.Delta() * Speed);
    } catch (...) {  // what its listeners throw stops no other animator
      LogCaught("Engine.Animation", Path() + ": ");
    }
  });
  if (_current.Name.empty() && _controller && !_controller->States().empty()) {
    Enter(*_controller->States().front(), 0);
  }
}

void Animator::OnDisabled() {
  _frames.Clear();
  // An animator that comes back begins anew.
  Leave();
  _current = {};
  _triggers.clear();
}

void Animator::SetTrigger(const std::string& name) {
  if (std::find(_triggers.begin(), _triggers.end(), name) == _triggers.end()) _triggers.push_back(name);
}

void Animator::SetFloat(const std::string& name, float value) {
  float& parameter = _parameters[name];
  const bool changed = parameter != value;
  parameter = value;
  if (!changed || !_controller) return;
  const std::string state = _controller->StateOfValue(name, value);
  if (!state.empty()) Play(state);
}

float Animator::GetFloat(const std::string& name) const {
  const auto place = _parameters.find(name);
  return place == _parameters.end() ? 0 : place->second;
}

void Animator::SetLayerWeight(int layer, float weight) {
  if (layer < 0) throw ArgumentError("There is no layer " + std::to_string(layer) + ".");
  if (size_t(layer) >= _layerWeights.size()) _layerWeights.resize(layer + 1, 0);
  _layerWeights[layer] = weight;
}

float Animator::LayerWeight(int layer) const {
  if (layer == 0 && _layerWeights.empty()) return 1;
  return layer >= 0 && size_t(layer) < _layerWeights.size() ? _layerWeights[layer] : 0;
}

float Animator::NormalisedTime() const {
  if (_current.Length <= 0) return 0;
  return _current.Loops ? _time / _current.Length : std::min(_time / _current.Length, 1.0f);
}

void Animator::Play(const std::string& name, float normalisedTime) {
  const AnimationState* known = _controller ? _controller->Find(name) : nullptr;
  AnimationState state;
  if (known) {
    state = *known;
  } else {
    state.Name = name;
    state.Length = LENGTH_WITHOUT_ART;
    // Two states without art would take turns for ever.
    state.Next = Has(_controller, _current.Name) ? _current.Name : _current.Next;
  }
  Leave();
  Enter(state, state.Length * normalisedTime);
}

void Animator::FollowTriggers() {
  std::vector<std::string> triggers;
  triggers.swap(_triggers);
  for (const std::string& trigger : triggers)
    Play(_controller ? _controller->StateOfTrigger(trigger) : trigger);
}

void Animator::Advance(float seconds) {
  FollowTriggers();
  if (_current.Name.empty()) return;
  // One long frame may run through several short states; a ring of empty ones ends with the frame.
  for (int changes = 0; changes < 16; changes++) {
    const uint64_t entry = _entries;
    _time += seconds;
    if (!RunCalls(_time) || entry != _entries || !IsAlive()) return;
    if (_current.Length <= 0 || _time < _current.Length) break;
    if (_current.Loops) {
      _time -= _current.Length;
      _nextCall = 0;
      seconds = 0;
      if (_time < _current.Length) break;
    } else if (!_current.Next.empty()) {
      seconds = _time - _current.Length;
      Play(_current.Next);
    } else if (!Has(_controller, _current.Name)) {
      return Leave();
    } else {
      break;
    }
  }
  Report(&StateBehaviour::OnStateUpdated, _current);
}

// Answers false when a call has changed the state.
bool Animator::RunCalls(float until) {
  const uint64_t entry = _entries;
  while (_nextCall < _current.Calls.size() && _current.Calls[_nextCall].Time <= until) {
    const AnimationCall call = _current.Calls[_nextCall++];
    try {
      call.Run(Owner());
    } catch (...) {
      LogError("Engine.Animation",
               Path() + ", state " + _current.Name + ": " + Engine::Describe(std::current_exception()));
    }
    if (entry != _entries) return false;
  }
  return true;
}

void Animator::Enter(const AnimationState& state, float time) {
  _entries++;
  _current = state;
  std::stable_sort(_current.Calls.begin(), _current.Calls.end(),
                   [](const AnimationCall& a, const AnimationCall& b) { return a.Time < b.Time; });
  _time = time;
  _nextCall = 0;
  while (_nextCall < _current.Calls.size() && _current.Calls[_nextCall].Time < time) _nextCall++;
  const std::string name = state.Name;
  Report(&StateBehaviour::OnStateEntered, _current);
  StateEntered.Raise(name);
}

void Animator::Leave() {
  // Taken out first: whoever hears of the exit may play another state.
  const AnimationState left = std::exchange(_current, {});
  if (left.Name.empty()) return;
  Report(&StateBehaviour::OnStateExited, left);
  StateExited.Raise(left.Name);
}

void Animator::MakeBehaviours() {
  if (_hasBehaviours || !_controller) return;
  _hasBehaviours = true;
  for (const auto& state : _controller->States()) {
    for (const auto& make : state->Behaviours) _behaviours.emplace_back(state->Name, make());
  }
}

template <class Hook>
void Animator::Report(Hook hook, AnimationState state) {
  MakeBehaviours();
  const auto behaviours = _behaviours;
  for (const auto& [name, behaviour] : behaviours) {
    if (name == state.Name) (behaviour.Get()->*hook)(*this, state);
  }
}

}  // namespace Engine
