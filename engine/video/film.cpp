#include "engine/video/film.h"

#include <algorithm>

#include "engine/audio/mixer.h"
#include "engine/painter/painter.h"
#include "engine/scene/world.h"
#include "engine/video/video_file.h"

namespace Engine {

Film::Film(World& world, const Settings& settings)
    : _world(world),
      _mixer(world.Get<Mixer>()),
      _settings(settings),
      _begin(world.Clock.UnscaledTime()),
      _hasSound(_mixer.StartRecording()),
      _thread([this] { Run(); }) {}

Film::~Film() {
  {
    const std::lock_guard lock(_lock);
    if (_stage == Stage::Runs) _stage = Stage::IsGivenUp;
  }
  _changed.notify_one();
  _thread.join();
  _mixer.StopRecording();
}

// --- Main thread

double Film::Length() const { return _world.Clock.UnscaledTime() - _begin; }

void Film::Step() {
  const double now = Length();
  if (now < _nextShot || _ended.GetTask().IsDone()) return;
  _nextShot = std::max(_nextShot + 1 / double(_settings.PicturesPerSecond), now - 0.1);
  {
    const std::lock_guard lock(_lock);
    if (_stage != Stage::Runs) return;
    if (_shots.size() >= MOST_WAITING) return;
  }
  auto shot = std::make_unique<Shot>(Shot{Painter::ViewOf(_world, _settings.Width, _settings.Height), now});
  {
    const std::lock_guard lock(_lock);
    _shots.push_back(std::move(shot));
  }
  _changed.notify_one();
}

bool Film::HasCaughtUp() const {
  const std::lock_guard lock(_lock);
  return _shots.empty();
}

void Film::End() {
  {
    const std::lock_guard lock(_lock);
    if (_stage == Stage::Runs) _stage = Stage::Ends;
  }
  _changed.notify_one();
}

// --- The film's thread

void Film::Run() {
  try {
    WriteFile();
    _ended.SetResult();
  } catch (...) {
    _ended.SetFailure(std::current_exception());
  }
}

void Film::WriteFile() {
  using enum VideoWriter::Tracks;
  VideoWriter writer(_settings.Path, _settings.Width, _settings.Height,
                     _hasSound ? PicturesAndSound : Pictures);
  Picture picture(_settings.Width, _settings.Height);
  std::vector<float> sound;
  while (const std::unique_ptr<Shot> shot = WaitForShot()) {
    shot->Drawing.DrawAloneOn(picture);
    writer.AddPicture(picture, shot->Time);
    sound.clear();
    if (_hasSound) _mixer.TakeRecorded(sound);
    writer.AddSound(sound);
  }
  writer.Finish();
}

// None at the end. Throws Cancelled when nobody wants the film.
std::unique_ptr<Film::Shot> Film::WaitForShot() {
  std::unique_lock lock(_lock);
  _changed.wait(lock, [this] { return !_shots.empty() || _stage != Stage::Runs; });
  if (_stage == Stage::IsGivenUp) throw Cancelled();
  if (_shots.empty()) return nullptr;
  std::unique_ptr<Shot> next = std::move(_shots.front());
  _shots.pop_front();
  return next;
}

}  // namespace Engine
