// Tasks that end after some time of the world's clock.
#pragma once
#include <mutex>
#include <vector>

#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"

namespace Engine {

class World;

class Delays {
 public:
  explicit Delays(World& world) : _world(world) {}
  Task<> Start(double seconds, const CancellationToken& token);
  void EndThoseDue();

 private:
  struct Running {
    double Due;
    TaskSource<> Done;
    CancellationToken::Registration Cancels;
  };
  World& _world;
  std::mutex _lock;
  std::vector<Running> _running;
};

}  // namespace Engine
