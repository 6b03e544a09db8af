// For tests: a client that dies or lives under other limits than the test needs a process of its own. This
// program runs once more, with the present test alone, which finds there what it is told:
//
//   if (const auto told = SecondProcess::Told()) return Play((*told)[0]);
//   SecondProcess other({home.Path()});
#pragma once
#include <optional>
#include <string>
#include <sys/types.h>
#include <vector>

namespace Backend {

class SecondProcess {
 public:
  explicit SecondProcess(const std::vector<std::string>& told);
  ~SecondProcess();
  SecondProcess(const SecondProcess&) = delete;
  SecondProcess& operator=(const SecondProcess&) = delete;

  // When this returns, it is gone. Any thread, while it lives.
  void Kill() const;
  // Waits for its end: whether all went well in it.
  bool Succeeds();
  // Waits for its end: whether it was killed.
  bool IsKilled();

  // None in the first process.
  static std::optional<std::vector<std::string>> Told();

 private:
  int Wait();

  pid_t _id = 0;
  int _end = 0;
  bool _hasEnded = false;
};

}  // namespace Backend
