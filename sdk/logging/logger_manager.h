// Decides which writers receive a line of the kit's loggers: by its level, against thresholds for all writers or for
// one, by default or for categories that begin alike. At the start, lines from the level Info on stand in the game's log.
// All is as at the start again when a world ends; loggers stay valid. Main thread only.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "sdk/logging/logger.h"

namespace Kestova {

// May change a line before anybody receives it, or drop it by answering none.
using LogFilter = std::function<std::optional<LogInfo>(const LogInfo& line)>;

class ILogWriter {
 public:
  explicit ILogWriter(std::string id) : Id(std::move(id)) {}
  virtual ~ILogWriter() = default;
  // Lines that are logged on the way are dropped.
  virtual void Write(const LogInfo& line) = 0;
  const std::string Id;
};

class LoggerManager {
 public:
  // The id that stands for all writers.
  static constexpr const char* ALL_WRITERS = "";

  // The one logger of a category, such as "Kestova.CommonSdk.Http.CachedHttpService".
  static const Logger& GetLogger(const std::string& category);

  // A writer's own thresholds can let more through than those of all writers, never less. Those of a writer that nobody
  // has added are refused, with a line in the log.
  static LogLevel DefaultLogLevel();
  static void SetDefaultLogLevel(LogLevel level, const std::string& writerId = ALL_WRITERS);
  // For all categories that are this one or lie below it. The longest one that fits counts. After a category's name
  // may stand that of one of its functions.
  static void AddCategory(const std::string& prefix, LogLevel level,
                          const std::string& writerId = ALL_WRITERS);
  static const std::map<std::string, LogLevel>& Categories();
  static void ClearCategories();
  // All thresholds that hold for all writers, a line each.
  static std::string DescribeLevels();

  // Takes the place of another writer of this id.
  static void AddWriter(std::shared_ptr<ILogWriter> writer);
  static void RemoveWriter(const std::string& id);
  // None takes it away. When it fails, the line stays as it was.
  static void SetFilter(LogFilter filter);

  static bool IsLogEnabled(const std::string& category, LogLevel level, const std::string& method = "");
  // The same, but a filter may change the level of any line.
  static bool MayWrite(const std::string& category, LogLevel level, const std::string& method);
  static void Write(const LogInfo& line);
  // For writers that hear of lines by themselves: the line as the filter leaves it, or none when it isn't for them.
  static std::optional<LogInfo> SelectFor(const ILogWriter& writer, const LogInfo& line);
};

}  // namespace Kestova
