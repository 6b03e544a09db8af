#include "backend/web/client_log.h"

#include <filesystem>
#include <fstream>

#include "base/json/json_value.h"
#include "engine/files/file.h"

namespace Backend {

void ClientLog::Keep(const std::string& batch) const {
  constexpr uintmax_t LARGEST = 4 << 20;
  const Orvex::JsonValue json = Orvex::JsonValue::Parse(batch);
  const Orvex::JsonValue* const logs = json.Find("logs");
  if (!logs || !logs->As<Orvex::JsonValue::Array>())
    throw Engine::FormatError("A batch of logs has no lines.");

  const std::string path = _folder.PathOf(FILE);
  std::error_code none;
  if (std::filesystem::file_size(path, none) > LARGEST && !none)
    std::filesystem::rename(path, path + ".before");
  std::ofstream file(path, std::ios::app);
  file << json.ToJson() << std::endl;
  if (!file) throw Engine::FileError("The clients' log can't be written.");
}

}  // namespace Backend
