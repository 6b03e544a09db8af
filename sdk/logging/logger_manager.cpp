#include "sdk/logging/logger_manager.h"

#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "sdk/logging/engine_logger_writer.h"

namespace Kestova {

namespace {

struct Thresholds {
  std::optional<LogLevel> Default;
  std::map<std::string, LogLevel> Categories;

  // That of the longest name that fits, or none.
  std::optional<LogLevel> Find(std::string name) const {
    while (!Categories.empty()) {
      if (const auto found = Categories.find(name); found != Categories.end()) return found->second;
      const size_t dot = name.rfind('.');
      if (dot == name.npos) break;
      name.resize(dot);
    }
    return Default;
  }
};

struct State {
  State() {
    ByWriter[LoggerManager::ALL_WRITERS].Default = LogLevel::Info;
    Add(std::make_shared<EngineLoggerWriter>());
  }

  void Add(std::shared_ptr<ILogWriter> writer) {
    const std::string id = writer->Id;
    ByWriter.try_emplace(id);
    Writers[id] = std::move(writer);
  }

  // None, with a line that says so, for a writer that there has never been.
  Thresholds* Find(const std::string& writerId) {
    const auto found = ByWriter.find(writerId);
    if (found != ByWriter.end()) return &found->second;
    LoggerManager::GetLogger("LoggerManager").Error("No ILogWriter with id '" + writerId + "' exists!");
    return nullptr;
  }
  bool Passes(const std::string& writerId, LogLevel level, const std::string& name) {
    const auto own = ByWriter.find(writerId);
    const auto threshold = own == ByWriter.end() ? std::nullopt : own->second.Find(name);
    return threshold && level >= *threshold;
  }

  std::map<std::string, Thresholds> ByWriter;
  std::map<std::string, std::shared_ptr<ILogWriter>> Writers;
  LogFilter Filter;
  bool IsWriting = false;
};

std::unique_ptr<State>& TheState() {
  static std::unique_ptr<State> state;
  return state;
}

State& Now() {
  std::unique_ptr<State>& state = TheState();
  if (!state) {
    state = std::make_unique<State>();
    Engine::World::AtEnd([] { TheState() = nullptr; });
  }
  return *state;
}

void WriteTo(ILogWriter& writer, const LogInfo& line) {
  try {
    writer.Write(line);
  } catch (...) {
    Engine::LogCaught(line.Category, "The log writer " + writer.Id + " failed: ");
  }
}

void WriteToAll(State& state, const LogInfo& line) {
  const std::string name = line.Category + "." + line.MethodName;
  const bool isForAll = state.Passes(LoggerManager::ALL_WRITERS, line.Level, name);
  for (const auto& [id, writer] : std::map(state.Writers)) {
    if (isForAll || state.Passes(id, line.Level, name)) WriteTo(*writer, line);
  }
}

std::optional<LogInfo> Filtered(const LogFilter& filter, const LogInfo& line) {
  if (!filter) return line;
  try {
    return filter(line);
  } catch (...) {
    Engine::LogCaught(line.Category, "The filter of the log failed: ");
    return line;
  }
}

}  // namespace

const Logger& LoggerManager::GetLogger(const std::string& category) {
  static std::map<std::string, std::unique_ptr<const Logger>> loggers;
  std::unique_ptr<const Logger>& logger = loggers[category];
  if (!logger) logger = std::make_unique<const Logger>(category);
  return *logger;
}

LogLevel LoggerManager::DefaultLogLevel() { return *Now().ByWriter[ALL_WRITERS].Default; }
void LoggerManager::SetDefaultLogLevel(LogLevel level, const std::string& writerId) {
  if (Thresholds* const thresholds = Now().Find(writerId)) thresholds->Default = level;
}
void LoggerManager::AddCategory(const std::string& prefix, LogLevel level, const std::string& writerId) {
  if (Thresholds* const thresholds = Now().Find(writerId)) thresholds->Categories[prefix] = level;
}
const std::map<std::string, LogLevel>& LoggerManager::Categories() {
  return Now().ByWriter[ALL_WRITERS].Categories;
}
void LoggerManager::ClearCategories() {
  for (auto& [writer, thresholds] : Now().ByWriter) thresholds.Categories.clear();
}

std::string LoggerManager::DescribeLevels() {
  std::string text = "Default: " + NameOf(DefaultLogLevel());
  for (const auto& [category, level] : Categories()) text += "\n" + category + ": " + NameOf(level);
  return text;
}

void LoggerManager::AddWriter(std::shared_ptr<ILogWriter> writer) { Now().Add(std::move(writer)); }
void LoggerManager::RemoveWriter(const std::string& id) { Now().Writers.erase(id); }
void LoggerManager::SetFilter(LogFilter filter) { Now().Filter = std::move(filter); }

bool LoggerManager::IsLogEnabled(const std::string& category, LogLevel level, const std::string& method) {
  State& state = Now();
  const std::string name = category + "." + method;
  if (state.Passes(ALL_WRITERS, level, name)) return !state.Writers.empty();
  for (const auto& [id, writer] : state.Writers) {
    if (state.Passes(id, level, name)) return true;
  }
  return false;
}

bool LoggerManager::MayWrite(const std::string& category, LogLevel level, const std::string& method) {
  return Now().Filter || IsLogEnabled(category, level, method);
}

std::optional<LogInfo> LoggerManager::SelectFor(const ILogWriter& writer, const LogInfo& written) {
  State& state = Now();
  std::optional<LogInfo> line = Filtered(state.Filter, written);
  if (!line || line->Level == LogLevel::None) return std::nullopt;
  const std::string name = line->Category + "." + line->MethodName;
  const bool isWanted =
      state.Passes(ALL_WRITERS, line->Level, name) || state.Passes(writer.Id, line->Level, name);
  return isWanted ? line : std::nullopt;
}

void LoggerManager::Write(const LogInfo& written) {
  State& state = Now();
  if (state.IsWriting) return;
  state.IsWriting = true;
  const std::optional<LogInfo> line = Filtered(state.Filter, written);
  if (line && line->Level != LogLevel::None) WriteToAll(state, *line);
  state.IsWriting = false;
}

}  // namespace Kestova
