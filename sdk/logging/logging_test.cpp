#include <gmock/gmock.h>

#include "engine/core/error.h"
#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "sdk/logging/console_logger_writer.h"

namespace Kestova {
namespace {

struct Kept : ILogWriter {
  explicit Kept(const std::string& id) : ILogWriter(id) {}
  void Write(const LogInfo& line) override {
    Lines.push_back(line);
    LoggerManager::GetLogger(line.Category).Error("from within a writer");
    if (line.MessageText == "fail") throw Engine::Error("full");
  }
  std::string Texts() const {
    std::string texts;
    for (const LogInfo& line : Lines) texts += line.MessageText + " ";
    return texts;
  }
  std::vector<LogInfo> Lines;
};

struct LoggingTest : testing::Test {
  Engine::World World;
  std::string GameLog;
  Engine::LogSink Sink{[this](const Engine::LogMessage& message) {
    GameLog += std::string(Engine::NameOf(message.Level)) + " " + std::string(message.Channel) + " " +
               std::string(message.Text) + "\n";
  }};
  const Logger& Log = LoggerManager::GetLogger("Kestova.CommonSdk.Platform.Storage");
};

TEST_F(LoggingTest, WarningsStandInTheGamesLog) {
  Log.Debug("unseen");
  Log.Warn("the disk is slow");
  Log.Error("can't write", std::make_exception_ptr(Engine::Error("disk full")));
  EXPECT_EQ(GameLog,
            "warning Kestova.CommonSdk.Platform.Storage the disk is slow\n"
            "error Kestova.CommonSdk.Platform.Storage can't write: disk full\n");
}

TEST_F(LoggingTest, ThresholdsSayWhoReceivesALine) {
  const auto first = std::make_shared<Kept>("First"), second = std::make_shared<Kept>("Second");
  LoggerManager::AddWriter(first);
  LoggerManager::AddWriter(second);
  Log.Debug("none");
  EXPECT_FALSE(Log.IsEnabled(LogLevel::Debug));
  LoggerManager::SetDefaultLogLevel(LogLevel::Debug, "First");
  Log.Debug("one");
  LoggerManager::AddCategory("Kestova.CommonSdk", LogLevel::Error);
  LoggerManager::AddCategory("Kestova.CommonSdk.Platform", LogLevel::Trace);
  Log.Trace("longest");
  LoggerManager::GetLogger("Kestova.CommonSdk.Platforms").Warn("first only");
  LoggerManager::AddCategory("Kestova.CommonSdk.Platform.Storage.TestBody", LogLevel::None);
  Log.Trace("function");
  Log.Log(LogLevel::None, "never");
  EXPECT_EQ(first->Texts(), "one longest first only ");
  EXPECT_EQ(second->Texts(), "longest ");
  EXPECT_EQ(first->Lines[0].MethodName, "TestBody");
  EXPECT_EQ(first->Lines[0].Path, "logging_test.cpp");

  LoggerManager::ClearCategories();
  LoggerManager::RemoveWriter("Second");
  Log.Warn("fail");  // a writer that fails keeps no other from writing
  EXPECT_EQ(second->Texts(), "longest ");
  EXPECT_THAT(GameLog, testing::HasSubstr("The log writer First failed: full"));
  EXPECT_THAT(GameLog, testing::HasSubstr("Storage fail\n"));
}

TEST_F(LoggingTest, AFilterChangesAndDropsLines) {
  const auto kept = std::make_shared<Kept>("Kept");
  LoggerManager::AddWriter(kept);
  LoggerManager::SetFilter([](const LogInfo& line) -> std::optional<LogInfo> {
    if (line.MessageText == "fail") throw Engine::Error("no filter");
    if (line.Context == "private") return std::nullopt;
    LogInfo changed = line;
    changed.MessageText += "!";
    return changed;
  });
  Log.Warn("one");
  Log.Log(LogLevel::Warn, "two", {.Context = "private"});
  Log.Error("fail");
  EXPECT_EQ(kept->Texts(), "one! fail ");
  EXPECT_EQ(kept->Lines[0].StackTrace, "");
  EXPECT_THAT(kept->Lines[1].StackTrace, testing::HasSubstr("\nmain\n"));
}

TEST_F(LoggingTest, AFilterSeesEachLineAndMayRaiseIt) {
  const auto kept = std::make_shared<Kept>("Kept");
  LoggerManager::AddWriter(kept);
  LoggerManager::SetFilter([](const LogInfo& line) -> std::optional<LogInfo> {
    LogInfo changed = line;
    if (line.MessageText == "important") changed.Level = LogLevel::Warn;
    return changed;
  });
  Log.Debug("unimportant");
  Log.Debug("important");
  EXPECT_EQ(kept->Texts(), "important ");
  LoggerManager::SetDefaultLogLevel(LogLevel::Trace, "Kpet");
  EXPECT_THAT(GameLog, testing::HasSubstr("No ILogWriter with id 'Kpet' exists!"));
}

TEST_F(LoggingTest, TheTerminalsLinesSayWhenWhereAndWhat) {
  const LogInfo line{.Timestamp = 1709647629000,
                     .Level = LogLevel::Warn,
                     .Category = "Kestova.Storage",
                     .MessageText = "the disk is slow",
                     .Context = "start",
                     .MethodName = "Write",
                     .LineNumber = 57};
  EXPECT_EQ(ConsoleLoggerWriter::Format(line),
            "2024-03-05T14:07:09Z   WARN Kestova.Storage.Write:57 the disk is slow [start]");
}

}  // namespace
}  // namespace Kestova
