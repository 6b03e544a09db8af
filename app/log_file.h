// The whole log of this start, as a file among what the game keeps. Those of the last few starts stay. The terminal
// shows only warnings and errors while this lives.
#pragma once
#include <cstdio>
#include <memory>
#include <string>

#include "engine/core/log.h"
#include "engine/files/folder.h"

namespace Zal {

class LogFile {
 public:
  static constexpr const char* FOLDER = "logs";
  static constexpr size_t KEPT = 5;  // this start's, too

  // Below the game's folder. When no file can be written, the terminal shows everything.
  explicit LogFile(Engine::Folder home);

 private:
  struct Closer {
    void operator()(std::FILE* file) const { std::fclose(file); }
  };
  void Write(const Engine::LogMessage& message);

  std::unique_ptr<std::FILE, Closer> _file;
  size_t _size = 0;
  Engine::LogSink _sink;
};

}  // namespace Zal
