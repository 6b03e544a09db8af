// Films what the main camera sees, without the interface, with the sound that the player hears:
//
//   _film = std::make_unique<Film>(world, Film::Settings{.Path = path});
//   _film->Step();                      // in each frame
//   _film->End();                       // then Ended tells when the file is complete
//
// The main thread only says what is to be drawn. A thread of the film draws, encodes and writes it: when that is late,
// pictures are left out, and the game goes on as quickly as before. A film that goes without its end leaves no file.
#pragma once
#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <string>
#include <thread>

#include "engine/painter/drawing.h"
#include "engine/scene/forward.h"
#include "engine/tasks/task.h"

namespace Engine {

class Mixer;

class Film {
 public:
  struct Settings {
    std::string Path;
    int Width = 720, Height = 1560;  // even, in the screen's proportions
    float PicturesPerSecond = 30;
  };
  Film(World& world, const Settings& settings);
  ~Film();

  void Step();
  void End();
  // Fails with the reason as soon as something goes wrong: with DiskFull, for one.
  Task<> Ended() const { return _ended.GetTask(); }

  const std::string& Path() const { return _settings.Path; }
  double Length() const;  // seconds
  // Whether no picture waits to be drawn, so that the next one won't be left out.
  bool HasCaughtUp() const;

 private:
  struct Shot {
    Engine::Drawing Drawing;
    double Time;
  };
  static constexpr size_t MOST_WAITING = 3;

  void Run();
  void WriteFile();
  std::unique_ptr<Shot> WaitForShot();

  World& _world;  // the main thread's
  Mixer& _mixer;
  const Settings _settings;
  const double _begin;
  double _nextShot = 0;  // seconds from the beginning
  const bool _hasSound;
  const TaskSource<> _ended;

  mutable std::mutex _lock;
  std::condition_variable _changed;
  std::deque<std::unique_ptr<Shot>> _shots;
  enum class Stage { Runs, Ends, IsGivenUp } _stage = Stage::Runs;
  std::thread _thread;  // the last member: it uses the others
};

}  // namespace Engine
