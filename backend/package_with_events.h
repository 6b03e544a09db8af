// For tests: the usual package, with live events of the test's own in place of the usual ones. Each is what a file of
// assets/live_events says.
#pragma once
#include <filesystem>

#include "engine/files/temporary_folder.h"

namespace Backend {

class PackageWithEvents : public Engine::TemporaryFolder {
 public:
  explicit PackageWithEvents(const std::vector<std::string>& events) {
    namespace fs = std::filesystem;
    for (const auto& part : fs::directory_iterator("assets"))
      if (part.path().filename() != "live_events")
        fs::create_symlink(fs::absolute(part.path()), fs::path(Path()) / part.path().filename());
    for (size_t i = 0; i < events.size(); i++) Write("live_events/" + std::to_string(i) + ".json", events[i]);
  }
};

}  // namespace Backend
