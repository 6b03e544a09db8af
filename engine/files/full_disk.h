// For tests: while this lives, no file of this process can grow beyond a few bytes, so that writes break off
// as on a full disk.
#pragma once
#include <csignal>
#include <sys/resource.h>

namespace Engine {

class FullDisk {
 public:
  FullDisk() {
    _previous = std::signal(SIGXFSZ, SIG_IGN);
    getrlimit(RLIMIT_FSIZE, &_limit);
    const rlimit tiny{20, _limit.rlim_max};
    setrlimit(RLIMIT_FSIZE, &tiny);
  }
  ~FullDisk() {
    setrlimit(RLIMIT_FSIZE, &_limit);
    std::signal(SIGXFSZ, _previous);
  }

 private:
  rlimit _limit;
  void (*_previous)(int);
};

}  // namespace Engine
