// A mistake that a test makes on purpose. Any other one that is logged (LogMistake in engine/core/log.h)
// fails the test in which it happens: every test program is linked with what hears of them.
//
//   const ExpectedMistake mistake("Nobody owns");
//   EventDelegate::OnExecuteDefaultCommand("Dance");
#pragma once
#include <string>

namespace Engine {

// Allows mistakes whose text has these words while it lives, and fails the test when none came.
class ExpectedMistake {
 public:
  explicit ExpectedMistake(std::string words);
  ~ExpectedMistake();
  ExpectedMistake(const ExpectedMistake&) = delete;
  ExpectedMistake& operator=(const ExpectedMistake&) = delete;

 private:
  friend void HearMistake(std::string_view text);

  const std::string _words;
  bool _hasCome = false;
};

}  // namespace Engine
