#include "base/json/json_fault.h"

#include <algorithm>
#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/reader.h>

#include "base/json/json_value.h"
#include "engine/files/folder.h"

namespace Orvex {

std::string FindJsonFault(std::string_view json) {
  rapidjson::MemoryStream source(json.data(), json.size());
  rapidjson::BaseReaderHandler<> nobody;
  rapidjson::Reader reader;
  // Without recursion: the text may come from anywhere.
  const auto result = reader.Parse<rapidjson::kParseIterativeFlag>(source, nobody);
  if (!result.IsError()) return "";
  const size_t offset = std::min(result.Offset(), json.size());
  std::string reason = rapidjson::GetParseError_En(result.Code());
  if (reason.ends_with('.')) reason.pop_back();
  return "line " + std::to_string(1 + std::ranges::count(json.substr(0, offset), '\n')) + ": " + reason;
}

std::vector<std::string> ListJsonFiles(const Engine::Folder& folder, const std::string& path) {
  std::vector<std::string> files = folder.List(path);
  std::erase_if(files, [](const std::string& file) {
    return !file.ends_with(".json") || file[file.rfind('/') + 1] == '.';
  });
  return files;
}

JsonValue ReadJsonFile(const Engine::Folder& folder, const std::string& path) {
  const std::string text = folder.Read(path);
  try {
    return JsonValue::Parse(text);
  } catch (const Engine::FormatError& error) {
    const std::string fault = FindJsonFault(text);
    throw Engine::FormatError(folder.PathOf(path) +
                              (fault.empty() ? std::string(": ") + error.what() : ", " + fault));
  }
}

}  // namespace Orvex
