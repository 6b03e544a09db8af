// Sends lines to the log service: those of a moment together, those with the same text once with their number. While a
// batch is on its way the next one gathers; the oldest lines of one that grows too long are left out, and counted.
#pragma once
#include <optional>

#include "base/values/dictionary.h"
#include "engine/core/log.h"
#include "sdk/common/common_context.h"
#include "sdk/common/common_settings.h"
#include "sdk/futures/executor.h"
#include "sdk/http/http_service.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

// As it travels.
struct LogEntry {
  void Describe(Engine::Fields& fields);

  std::string Id;
  int32_t Visits = 1;
  LogLevel Level = LogLevel::Info;
  std::string Category, Message, Context;
  std::string Exception, StackTrace;
  int64_t Timestamp = 0;
  std::string Method, Path;
  int32_t LineNumber = 0;
};

class ServiceLoggerWriter : public ILogWriter {
 public:
  static constexpr const char* ID = "Service";

  // The service keeps requests and repeats them until they are answered.
  ServiceLoggerWriter(const CommonSettings& settings, Engine::Ptr<IHttpService> service,
                      Engine::Ptr<IExecutor> executor, Engine::Ptr<CommonContext> context);
  ~ServiceLoggerWriter() override { CancelTimers(); }

  void Write(const LogInfo& line) override;
  // Hands over what has gathered at once, whatever is under way: the game may end soon.
  void Flush();

 private:
  void Record(const Engine::LogMessage& message);
  void StartTimers();
  void CancelTimers();
  void OnSent();

  const CommonSettings _settings;
  const Engine::Ptr<IHttpService> _service;
  const Engine::Ptr<IExecutor> _executor;
  const Engine::Ptr<CommonContext> _context;
  const std::shared_ptr<ServiceLoggerWriter*> _life = std::make_shared<ServiceLoggerWriter*>(this);

  Orvex::Dictionary<std::string, LogEntry> _entries;
  int32_t _leftOut = 0;
  std::optional<IFuture<>> _quietTimer, _latestTimer;
  int32_t _underWay = 0;
  std::optional<Engine::LogSink> _engineLog;
};

}  // namespace Kestova
