// Collects the problems of one record, for its IsValid: each is logged, and none ends the check.
#pragma once
#include <string>

#include "core/logging/log_wrapper.h"

namespace Zal {

class RecordCheck {
 public:
  // What each message begins with, such as errorPrefix + " RewardList: ".
  explicit RecordCheck(std::string prefix) : _prefix(std::move(prefix)) {}

  void Check(bool condition, const char* problem) {
    if (condition) return;
    LogWrapper::LogError(_prefix + problem);
    _isValid = false;
  }
  // A part that reports its own problems.
  void Include(bool isValid) { _isValid = _isValid && isValid; }
  bool IsValid() const { return _isValid; }

 private:
  const std::string _prefix;
  bool _isValid = true;
};

}  // namespace Zal
