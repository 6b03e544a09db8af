// The device's memory: fixed figures that a test or the application sets, or those of the machine it runs on.
#pragma once
#include <cstdint>

#include "engine/core/event.h"

namespace Engine {

// In bytes.
struct MemoryFigures {
  uint64_t Total = uint64_t{8} << 30;
  uint64_t Available = uint64_t{4} << 30;
  // Below this the system begins to end applications.
  uint64_t Threshold = uint64_t{200} << 20;
  bool IsLow() const { return Available <= Threshold; }
};

class Memory {
 public:
  MemoryFigures Figures() const { return _followsMachine ? OfThisMachine() : _figures; }
  void SetFigures(const MemoryFigures& figures) {
    _figures = figures;
    _followsMachine = false;
  }
  void FollowThisMachine() { _followsMachine = true; }

  // What the game has allocated, and what its process takes of the machine.
  static uint64_t AllocatedBytes();
  static uint64_t ProcessBytes();

  // A phone's system warns that memory runs out; here only tests do.
  Event<> Warned;

 private:
  static MemoryFigures OfThisMachine();
  MemoryFigures _figures;
  bool _followsMachine = false;
};

}  // namespace Engine
