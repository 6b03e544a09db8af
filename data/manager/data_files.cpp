#include "data/manager/data_files.h"

#include <filesystem>

#include "base/json/json_value.h"
#include "data/manager/authored_table.h"

namespace Zal {

DataFiles::DataFiles(const Engine::Folder& package) : _folder(package.PathOf("data")) {
  if (const auto database = _folder.ReadIfThere(DATABASE)) {
    const Orvex::JsonValue json = Orvex::JsonValue::Parse(*database);
    const Orvex::JsonValue* const data = json.Find("Data");
    const auto* const paths = data ? data->As<Orvex::JsonValue::Object>() : nullptr;
    if (!paths) throw Engine::FormatError("The data database has no data.");
    for (const auto& [guid, path] : *paths) {
      if (guid != "$type") Add(guid, path.ToText());
    }
    return;
  }
  for (const std::string& path : _folder.List()) {
    if (path.ends_with(".json") && path != LOCAL_DATA) Add(std::filesystem::path(path).stem(), path);
  }
}

void DataFiles::Add(const std::string& guid, const std::string& path) {
  if (!_paths.Add(guid, path)) {
    throw Engine::InvalidOperation("\"" + path + "\" and \"" + _paths.At(guid) + "\" have the same GUID.");
  }
  const std::string folder = path.substr(0, path.find('/'));
  _members[folder == CONFIGURATIONS ? guid : folder].push_back(guid);
}

const std::vector<std::string>& DataFiles::RecordsOf(const AuthoredMember& member) const {
  static const std::vector<std::string> NONE;
  const auto place = _members.find(member.Name);
  return place == _members.end() ? NONE : place->second;
}

std::string DataFiles::NameOf(const std::string& guid) const {
  const std::string* const path = _paths.Find(guid);
  return path ? std::filesystem::path(*path).stem().string() : "na";
}

std::string DataFiles::Read(const std::string& guid) const {
  const std::string* const path = _paths.Find(guid);
  if (!path) throw Engine::InvalidOperation("GUID \"" + guid + "\" not present in the DataDatabase.");
  return _folder.Read(*path);
}

}  // namespace Zal
