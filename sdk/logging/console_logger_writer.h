// Writes lines to the terminal: "2024-03-05T14:07:09Z   WARN Kestova.CommonSdk.Http.Cache.Put:57 the disk is full".
#pragma once
#include "sdk/logging/logger_manager.h"

namespace Kestova {

class ConsoleLoggerWriter : public ILogWriter {
 public:
  static constexpr const char* ID = "Console";
  ConsoleLoggerWriter() : ILogWriter(ID) {}
  // Warnings and errors go to the stream of errors.
  void Write(const LogInfo& line) override;

  static std::string Format(const LogInfo& line);
};

}  // namespace Kestova
