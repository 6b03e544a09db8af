// Named loggers of a log manager that the application may install. Without one there is no logger, and
// callers do without.
#pragma once
#include <string>

#include "engine/core/ptr.h"

namespace Orvex {

enum class LogLevel : int32_t { Critical, Error, Warning, Info, Debug, Trace };

class ILogger {
 public:
  virtual ~ILogger() = default;
};

// Stands for no logging at all, also for its children.
class NullLogger : public ILogger {
 public:
  static const Engine::Ptr<ILogger>& Instance();
};

class ILogManager {
 public:
  virtual ~ILogManager() = default;
  virtual Engine::Ptr<ILogger> Get(const std::string& channel) = 0;
  virtual Engine::Ptr<ILogger> Get(const Engine::Ptr<ILogger>& parent, const std::string& name) = 0;
};

struct Logging {
  // Installed, if at all, before other threads start.
  static Engine::Ptr<ILogManager>& Manager();
  static Engine::Ptr<ILogger> GetLogger(const std::string& channel);
  static Engine::Ptr<ILogger> GetLogger(const Engine::Ptr<ILogger>& parent, const std::string& name);
};

}  // namespace Orvex
