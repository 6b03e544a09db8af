#include "tests/session/second_process.h"

#include <csignal>
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "base/values/text.h"
#include "engine/core/error.h"

namespace Backend {

namespace {

constexpr const char* VARIABLE = "SECOND_PROCESS";

}  // namespace

SecondProcess::SecondProcess(const std::vector<std::string>& told) {
  const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
  std::string program = "/proc/self/exe", brief = "--gtest_brief=1",
              filter = std::string("--gtest_filter=") + test.test_suite_name() + "." + test.name(),
              variable = std::string(VARIABLE) + "=" + Orvex::Join(told, "\n");
  char* const arguments[] = {program.data(), brief.data(), filter.data(), nullptr};
  std::vector<char*> variables{variable.data()};
  // It runs just this test, whichever part of the tests this process has.
  for (char** each = environ; *each; each++) {
    if (!std::string_view(*each).starts_with("GTEST_")) variables.push_back(*each);
  }
  variables.push_back(nullptr);
  if (::posix_spawn(&_id, program.c_str(), nullptr, nullptr, arguments, variables.data()) != 0)
    throw Engine::Error("There is no second process.");
}

std::optional<std::vector<std::string>> SecondProcess::Told() {
  const char* const text = std::getenv(VARIABLE);
  if (!text) return {};
  return Orvex::Split(text, '\n');
}

int SecondProcess::Wait() {
  if (!std::exchange(_hasEnded, true)) ::waitpid(_id, &_end, 0);
  return _end;
}

SecondProcess::~SecondProcess() {
  if (!_hasEnded) Kill();
  Wait();
}

void SecondProcess::Kill() const {
  siginfo_t end;
  ::kill(_id, SIGKILL);
  ::waitid(P_PID, _id, &end, WEXITED | WNOWAIT);
}

bool SecondProcess::Succeeds() {
  const int end = Wait();
  return WIFEXITED(end) && WEXITSTATUS(end) == 0;
}

bool SecondProcess::IsKilled() {
  const int end = Wait();
  return WIFSIGNALED(end) && WTERMSIG(end) == SIGKILL;
}

}  // namespace Backend
