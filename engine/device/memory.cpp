#include "engine/device/memory.h"

#include <fstream>
#include <malloc.h>
#include <string>
#include <unistd.h>

namespace Engine {

uint64_t Memory::AllocatedBytes() {
  const struct mallinfo2 heap = ::mallinfo2();
  return heap.uordblks + heap.hblkhd;
}

uint64_t Memory::ProcessBytes() {
  std::ifstream pages("/proc/self/statm");
  uint64_t reserved = 0, resident = 0;
  pages >> reserved >> resident;
  return resident * ::sysconf(_SC_PAGESIZE);
}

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
