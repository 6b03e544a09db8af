#include "engine/scene/component.h"

#include "engine/core/log.h"
#include "engine/scene/companions.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {
constexpr FrameHook PER_FRAME[] = {FrameHook::FixedStep, FrameHook::Frame, FrameHook::LateFrame};
constexpr uint8_t Bit(FrameHook hook) { return uint8_t(1 << static_cast<int>(hook)); }
}  // namespace

Component::Component() : WorldObject(World::Current()) {}

const std::string& Component::Name() const { return _owner->Name(); }
std::string Component::Path() const {
  return _owner->Path() + " (" + ReadableTypeName(_type->Id.name()) + ")";
}

// Only components that override a per-frame hook stay in its list: the first call of these finds the others.
void Component::OnFixedStep() {
  _unusedHooks |= Bit(FrameHook::FixedStep);
  GetWorld().Hooks(FrameHook::FixedStep).Remove(*this);
}
void Component::OnFrame() {
  _unusedHooks |= Bit(FrameHook::Frame);
  GetWorld().Hooks(FrameHook::Frame).Remove(*this);
}
void Component::OnLateFrame() {
  _unusedHooks |= Bit(FrameHook::LateFrame);
  GetWorld().Hooks(FrameHook::LateFrame).Remove(*this);
}

void Component::SetEnabled(bool enabled) {
  _enabled = enabled;
  UpdateRunning();
}

void Component::Create() {
  if (_created || _isEnding || !_owner->IsActive()) return;
  _created = true;
  // Templates have theirs; this is for components that code has added.
  FindCompanions(*this);
  Call(&Component::OnCreated);
}

void Component::UpdateRunning() {
  const bool shouldRun = _enabled && _created && _owner->IsActive() && !_isEnding;
  if (shouldRun == _running) return;
  _running = shouldRun;
  if (!_running) {
    World& world = GetWorld();
    for (const FrameHook hook : PER_FRAME) world.Hooks(hook).Remove(*this);
    world.Hooks(FrameHook::FirstFrame).Remove(*this);
    _listeners.ClearBrief();
    Call(&Component::OnDisabled);
    return;
  }
  if (_hadFirstFrame) {
    JoinFrames();
  } else {
    GetWorld().Hooks(FrameHook::FirstFrame).Add(*this);
  }
  _listeners.AreBrief = true;
  Call(&Component::OnEnabled);
  _listeners.AreBrief = false;
  if (!_running) _listeners.ClearBrief();  // it has switched itself off
}

void Component::BeginFrames() {
  GetWorld().Hooks(FrameHook::FirstFrame).Remove(*this);
  _hadFirstFrame = true;
  JoinFrames();
  Call(&Component::OnFirstFrame);
}

void Component::JoinFrames() {
  for (const FrameHook hook : PER_FRAME) {
    if (!(_unusedHooks & Bit(hook))) GetWorld().Hooks(hook).Add(*this);
  }
}

RoutineHandle Component::Start(Routine routine) {
  if (!_owner->IsActive()) {
    LogMistake("Engine", Path() + " can't start a routine: its object is inactive.");
    return {};
  }
  return GetWorld().Routines.Start(std::move(routine), *this);
}

void Component::StopRoutines() { GetWorld().Routines.StopThoseOf(*this); }

void Component::LogFailure(std::exception_ptr failure) const {
  LogMistake("Engine", Path() + ": " + Engine::Describe(failure));
}

}  // namespace Engine
