#include "devtools/menus/creatures/exported_files.h"

#include <algorithm>
#include <filesystem>

#include "base/values/text.h"
#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "engine/files/file.h"
#include "engine/scene/world.h"

namespace Zal {

std::string ExportedFiles::PathOf(const std::string& folder) {
  return Engine::World::Current().Get<Engine::Directories>().Persistent.PathOf(folder);
}

std::string ExportedFiles::LinesOf(const std::string& folder) {
  constexpr size_t LONGEST = 28;
  std::string lines, line;
  for (const std::string& part : Orvex::Split(PathOf(folder), '/')) {
    if (!line.empty() && line.size() + part.size() > LONGEST) lines += std::exchange(line, "") + "\n";
    line += part + "/";
  }
  return lines + line;
}

void ExportedFiles::Open(const std::string& folder) {
  const Engine::Folder& own = Engine::World::Current().Get<Engine::Directories>().Persistent;
  const std::string path = std::filesystem::is_directory(PathOf(folder)) ? PathOf(folder) : own.Path();
  Engine::World::Current().Get<Engine::Device>().Requests.OpenAddress("file://" + path);
}

std::string ExportedFiles::NameFor(std::string text) {
  const auto isSeparator = [](unsigned char letter) {
    return letter == '/' || letter == '\\' || letter < ' ';
  };
  std::ranges::replace_if(text, isSeparator, '_');
  return text;
}

std::string ExportedFiles::Write(const std::string& folder, const std::string& name,
                                 const std::string& content) {
  const std::string path = PathOf(folder + "/" + NameFor(name));
  Engine::WriteFileAtomically(path, content, Engine::Flush::Later);
  return path;
}

}  // namespace Zal
