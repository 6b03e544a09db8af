#include "engine/device/memory.h"

#include <fstream>
#include <string>
#include <unistd.h>

namespace Engine {

namespace {

struct ProcessPages {
  uint64_t Resident = 0, Shared = 0;  // of these, what is read from files
};

ProcessPages PagesOfProcess() {
  std::ifstream pages("/proc/self/statm");
  ProcessPages found;
  uint64_t reserved = 0;
  pages >> reserved >> found.Resident >> found.Shared;
  return found;
}

}  // namespace

// The allocator could tell it to the byte, but walks through all that is free meanwhile, which takes longer than a frame.
uint64_t Memory::AllocatedBytes() {
  const ProcessPages pages = PagesOfProcess();
  return (pages.Resident - pages.Shared) * ::sysconf(_SC_PAGESIZE);
}

uint64_t Memory::ProcessBytes() { return PagesOfProcess().Resident * ::sysconf(_SC_PAGESIZE); }

MemoryFigures Memory::OfThisMachine() {
  MemoryFigures figures;
  std::ifstream lines("/proc/meminfo");
  std::string name, unit;
  for (uint64_t kibibytes; lines >> name >> kibibytes; std::getline(lines, unit)) {
    if (name == "MemTotal:") figures.Total = kibibytes << 10;
    if (name == "MemAvailable:") figures.Available = kibibytes << 10;
  }
  return figures;
}

}  // namespace Engine
