// Hands out the sequence ids of requests: 1, 2, 3 and so on for the life of the framework. Any thread.
#pragma once
#include <atomic>
#include <cstdint>

namespace OrvexNet {

class SequenceCounter {
 public:
  int64_t GetNextId() { return ++_last; }

 private:
  std::atomic<int64_t> _last = 0;
};

}  // namespace OrvexNet
