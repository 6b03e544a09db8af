#include "app/log_file.h"

#include <ctime>
#include <filesystem>
#include <unistd.h>

#include "engine/core/error.h"

namespace Zal {

namespace {

// Somebody may play for days: from this size on, only warnings and errors are added.
constexpr size_t MOST_BYTES = 50'000'000;

std::string Time(const char* format) {
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  char text[32];
  return {text, std::strftime(text, sizeof text, format, &local)};
}

std::string LineOf(const Engine::LogMessage& message) {
  std::string line = Engine::NameOf(message.Level);
  return line.append(" [").append(message.Channel).append("] ").append(message.Text).append("\n");
}

// Names begin with the date, so that the oldest come first.
void KeepNewest(Engine::Folder& home, size_t count) {
  const std::vector<std::string> files = home.List(LogFile::FOLDER);
  for (size_t i = 0; i + count < files.size(); i++) home.Delete(files[i]);
}

std::FILE* OpenIn(Engine::Folder& home) {
  try {
    KeepNewest(home, LogFile::KEPT - 1);
    std::filesystem::create_directories(home.PathOf(LogFile::FOLDER));
    const std::string name = Time("/%Y-%m-%d_%H-%M-%S_") + std::to_string(getpid()) + ".txt";
    return std::fopen(home.PathOf(LogFile::FOLDER + name).c_str(), "w");
  } catch (...) {
    Engine::LogCaught("Log", "The log can't be kept: ");
    return nullptr;
  }
}

}  // namespace

LogFile::LogFile(Engine::Folder home)
    : _file(OpenIn(home)), _sink([this](const Engine::LogMessage& message) { Write(message); }) {
  // A game that ends without a word has written all that it logged.
  if (_file) std::setvbuf(_file.get(), nullptr, _IOLBF, 0);
}

void LogFile::Write(const Engine::LogMessage& message) {
  const std::string line = LineOf(message);
  const bool isForEverybody = message.Level >= Engine::LogLevel::Warning;
  if (isForEverybody || !_file) std::fputs(line.c_str(), stderr);
  if (!_file || (_size > MOST_BYTES && !isForEverybody)) return;
  _size += line.size();
  std::fputs((Time("%H:%M:%S ") + line).c_str(), _file.get());
}

}  // namespace Zal
